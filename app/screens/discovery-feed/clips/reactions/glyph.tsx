/*
 * Draws one reaction in a box of fixed size, as a remote image or as the like icon. A selected
 * LIKE gets the gradient image and an unselected one falls back to the icon, while other types use
 * their emote's still image.
 */
import { StyleSheet, View } from 'react-native';
import { CoreImage, IconLike } from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { endpoints } from '#app/platform';
import { reactionEmoteId } from './model';
import type { Reaction } from './queries';

const SIZE = 28;

/**
 * Returns undefined when there is no image to show; the caller then decides on the icon.
 */
function imageOf(reaction: Reaction, isSelected: boolean): string | undefined {
  if (reaction.type === 'LIKE') {
    return isSelected
      ? `${endpoints().staticAssets}/dravenne-static-assets/like-purple-gradient@3x.png`
      : undefined;
  }
  const emoteId = reactionEmoteId(reaction);
  return emoteId && makeEmoteURL(emoteId, { scale: 3, animated: false });
}

/** A reaction's image; without a reaction, the like icon. */
export function ReactionGlyph({ reaction, isSelected }: { reaction?: Reaction | null; isSelected: boolean }) {
  const src = reaction && imageOf(reaction, isSelected);
  // Only a like, or no reaction, may fall back to the icon. A LOVE without an emote leaves the box
  // empty instead of looking like a like.
  const isLike = !reaction || reaction.type === 'LIKE';
  return (
    <View style={styles.box}>
      {src ? (
        <CoreImage src={src} alt="" resizeMode="contain" style={styles.image} />
      ) : (
        isLike && <IconLike size={24} fillColor="textBase" />
      )}
    </View>
  );
}

/**
 * The box is larger than both the 28 point image and the 24 point icon, so swapping them doesn't
 * shift the layout.
 */
const styles = StyleSheet.create({
  box: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  image: { width: SIZE, height: SIZE },
});
