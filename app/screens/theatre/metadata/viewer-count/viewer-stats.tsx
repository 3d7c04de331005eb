import { useIntl } from 'react-intl';
import { StyleSheet, type TextStyle, View } from 'react-native';
import {
  ChannelStatusIndicator,
  CoreInteractive,
  defineMessages,
  formatCompactNumber,
  formatDigitalDuration,
  formatSpokenClock,
  IconGlyphViews,
  IconStagemate,
  shortCount,
  spacing,
  useTheme,
} from '#app/components';
import { useUptimeSeconds } from '../../dvr';
import { OverlayPillText } from './overlay-pill-text';

const messages = defineMessages({
  uptime: { id: 'ViewerStats.uptime', defaultMessage: 'Live for {duration}' },
  position: { id: 'ViewerStats.position', defaultMessage: '{duration} into the broadcast' },
  viewers: {
    id: 'ViewerStats.viewers',
    defaultMessage: '{shown} {count, plural, one {viewer} other {viewers}}',
  },
  sharedViewers: {
    id: 'ViewerStats.sharedViewers',
    defaultMessage: '{shown} {count, plural, one {viewer} other {viewers}} on all channels together',
  },
  openList: { id: 'ViewerStats.openList', defaultMessage: 'Shows who is here' },
});

// Above lies the channel's name or the stream's title, which can be only 4 points away.
const HIT_SLOP = { top: spacing.s0050, bottom: 12, left: 12, right: 12 };

export interface ViewerStatsProps {
  viewerCount: number;
  streamCreatedAt?: string | null;
  behindLive: boolean;
  dvrPositionSeconds: number | null;
  costreamRole?: string | null;
  costreamViewerCount?: number | null;
  collabViewerCount?: number | null;
  collabStatus: 'in_collaboration' | null;
  onPressViewers?(): void;
  /** Tells a screen reader what a press opens; the list of viewers by default. */
  viewersHint?: string;
  order: readonly ('viewers' | 'uptime')[];
  /** The theme's text colour by default. */
  foregroundColor?: string;
  textShadow?: TextStyle;
  maxFontSizeMultiplier?: number;
}

function useLook({ foregroundColor, textShadow, maxFontSizeMultiplier }: ViewerStatsProps) {
  const { colors, fontFamily } = useTheme();
  return {
    color: foregroundColor ?? colors.textBase,
    fontFamily: fontFamily.bodySemibold,
    shadow: textShadow,
    maxFontSizeMultiplier,
  };
}

/** How long the stream has run; for a viewer who is behind live, how far into it they are. */
function Uptime(props: ViewerStatsProps) {
  const { behindLive } = props;
  const { locale, formatMessage } = useIntl();
  const look = useLook(props);
  const uptime = useUptimeSeconds(props.streamCreatedAt, !behindLive);
  const seconds = behindLive ? props.dvrPositionSeconds : uptime;
  if (seconds === null) return null;
  const duration = formatSpokenClock(locale, seconds);
  return (
    <View
      style={styles.stat}
      pointerEvents="none"
      accessible
      accessibilityLabel={formatMessage(behindLive ? messages.position : messages.uptime, { duration })}
    >
      {!behindLive && <ChannelStatusIndicator />}
      <OverlayPillText {...look}>
        {formatDigitalDuration(locale, seconds, { unpaddedLeading: true })}
      </OverlayPillText>
    </View>
  );
}

/** The viewers of all channels that share the broadcast, for a co-stream's organiser or a collaboration. */
function sharedCountOf(props: ViewerStatsProps): number | null {
  if (props.costreamRole === 'ORGANIZER' && props.costreamViewerCount) return props.costreamViewerCount;
  return (props.collabStatus && props.collabViewerCount) || null;
}

function Viewers(props: ViewerStatsProps) {
  const { onPressViewers } = props;
  const intl = useIntl();
  const look = useLook(props);
  const sharedCount = sharedCountOf(props);
  const count = sharedCount ?? props.viewerCount;
  // The label repeats the visible figure, so that voice control finds the button by it.
  const shown = formatCompactNumber(intl, count);
  const Icon = sharedCount ? IconStagemate : IconGlyphViews;
  return (
    <CoreInteractive
      onPress={onPressViewers}
      disabled={!onPressViewers}
      accessibilityLabel={intl.formatMessage(sharedCount ? messages.sharedViewers : messages.viewers, {
        count: shortCount(count),
        shown,
      })}
      accessibilityHint={onPressViewers && (props.viewersHint ?? intl.formatMessage(messages.openList))}
      hitSlop={HIT_SLOP}
      style={({ pressed }) => [styles.stat, pressed && styles.pressed]}
      testID="viewer-stats-viewers"
    >
      <Icon size={16} fillColor={look.color} />
      <OverlayPillText {...look}>{shown}</OverlayPillText>
    </CoreInteractive>
  );
}

const STATS = { uptime: Uptime, viewers: Viewers };

/** A stream's uptime and viewer count, in the given order. */
export function ViewerStats(props: ViewerStatsProps) {
  return (
    <View style={styles.row} pointerEvents="box-none">
      {props.order.map((name) => {
        const Stat = STATS[name];
        return <Stat key={name} {...props} />;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.s0150 },
  stat: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  pressed: { opacity: 0.6 },
});
