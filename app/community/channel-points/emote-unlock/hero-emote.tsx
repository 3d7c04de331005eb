import { StyleSheet } from 'react-native';
import { CoreImage } from '#app/components';
import { makeEmoteURL } from '#app/emotes';

export const HERO_EMOTE_SIZE = 56;

const styles = StyleSheet.create({ hero: { width: HERO_EMOTE_SIZE, height: HERO_EMOTE_SIZE } });

/** An emote as the centrepiece of a step. */
export function HeroEmote({ emoteID, alt, testID }: { emoteID: string; alt: string; testID: string }) {
  return (
    <CoreImage
      src={makeEmoteURL(emoteID, 3)}
      alt={alt}
      resizeMode="contain"
      style={styles.hero}
      testID={testID}
    />
  );
}
