import { memo, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  ChannelStatusIndicator,
  CoreText,
  commonColors,
  formatCompactNumber,
  formatDigitalDuration,
  formatSpokenClock,
  IconGlyphViews,
  spacing,
} from '#app/components';
import { type TheatreState, type TheatreStream, useTheatreSelector } from '#app/theatre-session';
import { isLoadedDuration } from '../dvr';
import { messages } from './messages';
import { useUptimeSeconds } from './uptime';

/** The row's stats, in order. */
export const PLAYER_CONTROLS_STATS = ['uptime', 'viewers'] as const;

const Stat = ({ icon, label, children }: { icon: ReactNode; label: string; children: string }) => (
  <View style={styles.stat} accessible accessibilityLabel={label}>
    {icon}
    <CoreText type="caption" bold tabularNums colorOverride="white" overMediaShadow>
      {children}
    </CoreText>
  </View>
);

/** Null while live. Until the archive has loaded, the player is still where it was before. */
function selectRewindPosition({ dvrContent, playbackPosition, playbackDuration }: TheatreState) {
  if (!dvrContent) return null;
  return isLoadedDuration(playbackDuration)
    ? Math.floor(playbackPosition)
    : Math.max(0, dvrContent.offsetSeconds);
}

/** How long the stream has run; for a viewer who is behind live, how far into it they are. */
function Uptime({ stream }: { stream: TheatreStream }) {
  const { locale, formatMessage } = useIntl();
  const position = useTheatreSelector(selectRewindPosition);
  const uptime = useUptimeSeconds(stream.createdAt, position === null);
  const seconds = position ?? uptime;
  if (seconds === null) return null;
  const duration = formatSpokenClock(locale, seconds);
  return (
    <Stat
      icon={position === null && <ChannelStatusIndicator />}
      label={formatMessage(position === null ? messages.uptime : messages.position, { duration })}
    >
      {formatDigitalDuration(locale, seconds, { unpaddedLeading: true })}
    </Stat>
  );
}

function Viewers({ stream }: { stream: TheatreStream }) {
  const intl = useIntl();
  const count = useTheatreSelector((state) => state.viewCount.viewers) ?? stream.viewersCount;
  if (count == null) return null;
  return (
    <Stat
      icon={<IconGlyphViews size={16} fillColor={commonColors.white} />}
      label={intl.formatMessage(messages.viewers, { count })}
    >
      {formatCompactNumber(intl, count)}
    </Stat>
  );
}

const STATS = { uptime: Uptime, viewers: Viewers };

/** The stats row. Each number re-renders on its own, and only while the controls are visible. */
export const StatsRow = memo(function StatsRow({ stream }: { stream: TheatreStream }) {
  return (
    <View style={styles.row} pointerEvents="none" testID="player-controls-stats">
      {PLAYER_CONTROLS_STATS.map((stat) => {
        const Shown = STATS[stat];
        return <Shown key={stat} stream={stream} />;
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1,
    alignItems: 'center',
    columnGap: spacing.s0150,
    zIndex: 1,
  },
  stat: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});
