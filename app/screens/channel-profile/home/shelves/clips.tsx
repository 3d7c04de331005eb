import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  defineMessages,
  ForwardIcon,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { blendHexColors, type ChannelProfileUser, contrastTextColor, profileColor } from '../../core';
import { type ChannelProfileHomeData, channelProfileShelfEmoteIDs } from '../data';
import { useChannelProfileHomeTracking } from '../visibility';
import { CLIP_TILE_SIZE, ClipTiles } from './clip-tiles';
import { RowShelf, type ShelfProps } from './shelf';

const ITEM_NAME = 'clip_shelf';
const EMOTE_SIZE = 36;
const EMOTE_OVERHANG = 14;
const EMOTE_INSET = 12;
const OUTLINE_WEIGHT = 0.2;

const messages = defineMessages({
  title: { id: 'ProfileHome.clips', defaultMessage: 'Clips' },
  cover: { id: 'ProfileHome.clipsCover', defaultMessage: 'The best of {displayName}' },
  showAll: { id: 'ProfileHome.allClips', defaultMessage: 'All clips' },
});

interface CoverProps {
  profile: ChannelProfileUser;
  emoteSets: ChannelProfileHomeData['emoteSets'];
  onPress(): void;
}

/** The shelf's first card, in the channel's colour. Without one it is transparent, with an outline. */
function Cover({ profile, emoteSets, onPress }: CoverProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const [fraction] = useState(Math.random);
  const [startEmote, endEmote] = channelProfileShelfEmoteIDs(emoteSets, fraction);
  const color = profileColor(profile.primaryColorHex);
  const textColor = color ? contrastTextColor(color) : 'textBase';
  // Sets a card off from a page of nearly its own colour.
  const borderColor = color ? blendHexColors(color, colors.textBase, OUTLINE_WEIGHT) : colors.borderBase;
  return (
    <CoreInteractive
      onPress={onPress}
      style={[styles.cover, { backgroundColor: color, borderColor }]}
      testID="channel-profile-home-all-clips"
    >
      {startEmote && (
        <CoreImage src={makeEmoteURL(startEmote, 2)} alt="" style={[styles.emote, styles.startEmote]} />
      )}
      {endEmote && (
        <CoreImage src={makeEmoteURL(endEmote, 2)} alt="" style={[styles.emote, styles.endEmote]} />
      )}
      <View style={styles.coverTitle}>
        <CoreText bold family="heading" textAlign="center" colorOverride={textColor} numberOfLines={4}>
          {formatMessage(messages.cover, { displayName: profile.displayName })}
        </CoreText>
      </View>
      <View style={styles.showAll}>
        <View style={styles.showAllLabel}>
          <CoreText type="caption" bold colorOverride={textColor}>
            {formatMessage(messages.showAll)}
          </CoreText>
        </View>
        <ForwardIcon size={16} fillColor={textColor} />
      </View>
    </CoreInteractive>
  );
}

interface ClipShelfProps extends ShelfProps {
  profile: ChannelProfileUser;
  data: ChannelProfileHomeData;
  onShowAll(): void;
}

export function ChannelProfileClipShelf({ profile, data, onShowAll, registerShelf }: ClipShelfProps) {
  const { formatMessage } = useIntl();
  const { trackClick } = useChannelProfileHomeTracking();
  if (data.curatedClips.length === 0) return null;

  function showAll(): void {
    trackClick('all_clips');
    onShowAll();
  }

  return (
    <RowShelf itemName={ITEM_NAME} registerShelf={registerShelf} title={formatMessage(messages.title)}>
      {(hasBeenSeen) => (
        <View style={styles.cards}>
          <Cover profile={profile} emoteSets={data.emoteSets} onPress={showAll} />
          <ClipTiles clips={data.curatedClips} source={ITEM_NAME} hasBeenSeen={hasBeenSeen} />
        </View>
      )}
    </RowShelf>
  );
}

const styles = StyleSheet.create({
  // The scroll view would clip the emotes.
  cards: { flexDirection: 'row', gap: spacing.s0100, paddingTop: EMOTE_OVERHANG },
  cover: { ...CLIP_TILE_SIZE, padding: spacing.s0100, borderWidth: 1, borderRadius: radii.medium },
  coverTitle: { flex: 1, justifyContent: 'center' },
  showAll: { flexDirection: 'row', alignItems: 'center' },
  showAllLabel: { flex: 1 },
  emote: { position: 'absolute', top: -EMOTE_OVERHANG, width: EMOTE_SIZE, height: EMOTE_SIZE },
  startEmote: { start: EMOTE_INSET },
  endEmote: { end: EMOTE_INSET },
});
