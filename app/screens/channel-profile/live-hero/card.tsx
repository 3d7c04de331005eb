import { useIntl } from 'react-intl';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  Avatar,
  CoreImage,
  CoreInteractive,
  CoreText,
  defineMessages,
  formatCompactNumberFloor,
  MediaCardStat,
  Pill,
  radii,
  shortCount,
  spacing,
  useLivePicture,
  useTheme,
} from '#app/components';
import { MutedLivePreview, useViewerAutoplayDisabled } from '#app/screens/shared/live-preview';
import type { ChannelProfileHomeStream } from './stream';

const AVATAR_SIZE = 40;

const messages = defineMessages({
  // On air now.
  live: { id: 'ProfileLiveHero.live', defaultMessage: 'Live' },
  viewers: {
    id: 'ProfileLiveHero.viewers',
    defaultMessage: '{count, plural, one {{viewers} viewer} other {{viewers} viewers}}',
  },
});

interface ChannelProfileLiveHeroCardProps {
  stream: ChannelProfileHomeStream;
  /** The muted preview plays only while this is true. */
  active: boolean;
  onLayout(event: LayoutChangeEvent): void;
  onPress(): void;
}

export function ChannelProfileLiveHeroCard({
  stream,
  active,
  onLayout,
  onPress,
}: ChannelProfileLiveHeroCardProps) {
  const intl = useIntl();
  const { colors } = useTheme();
  const isAutoplayDisabled = useViewerAutoplayDisabled();
  const { width, height } = useWindowDimensions();
  // Sideways, a preview as wide as the window wouldn't fit its height.
  const isBeside = width > height;
  const { broadcaster, game } = stream;
  const picture = useLivePicture(stream.previewImageURL);
  const { login, displayName } = broadcaster ?? {};
  const title = broadcaster?.broadcastSettings?.title ?? '';
  const count = stream.viewersCount ?? 0;
  return (
    <CoreInteractive
      onPress={onPress}
      onLayout={onLayout}
      style={[styles.card, isBeside && styles.row]}
      testID="channel-profile-live-hero"
    >
      <View style={[styles.media, isBeside && styles.besideMedia, { backgroundColor: colors.backgroundAlt }]}>
        {picture && <CoreImage src={picture} alt="" style={StyleSheet.absoluteFill} />}
        {active && !isAutoplayDisabled && login && (
          <MutedLivePreview
            login={login}
            latencyName="profile_live_hero"
            testID="channel-profile-live-hero-preview"
          />
        )}
        <View style={styles.badges}>
          <Pill type="live" label={intl.formatMessage(messages.live)} />
          <MediaCardStat>
            {intl.formatMessage(messages.viewers, {
              count: shortCount(count),
              viewers: formatCompactNumberFloor(intl, count),
            })}
          </MediaCardStat>
        </View>
      </View>
      <View style={[styles.details, isBeside && styles.fill]}>
        <Avatar src={broadcaster?.profileImageURL} userLogin={login} alt="" size={AVATAR_SIZE} />
        <View style={styles.texts}>
          <CoreText type={isBeside ? 'title' : 'body'} bold numberOfLines={isBeside ? 3 : 2}>
            {title || displayName}
          </CoreText>
          <CoreText muted numberOfLines={1}>
            {[displayName, game?.displayName].filter(Boolean).join(' · ')}
          </CoreText>
        </View>
      </View>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.s0100, paddingHorizontal: spacing.s0200 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0200 },
  media: { aspectRatio: 16 / 9, borderRadius: radii.medium, overflow: 'hidden', pointerEvents: 'none' },
  besideMedia: { width: '58%' },
  fill: { flex: 1 },
  badges: {
    position: 'absolute',
    inset: spacing.s0100,
    alignItems: 'flex-start',
    justifyContent: 'space-between',
  },
  details: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  texts: { flex: 1 },
});
