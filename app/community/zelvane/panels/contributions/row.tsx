import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { CoreText, defineMessages } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { SHARED_CONTRIBUTION_CROWN_URI } from '../../art';
import { EASE, EASE_OUT, mirrored, useRunOnceStyle } from '../../motion';
import { ChannelAvatar, Picture } from '../../pieces';
import {
  type ContributionRow,
  CROWN_FLY_DURATION_MS,
  RANK_SLIDE_DURATION_MS,
  RANK_SLIDE_EXIT_DELAY_MS,
} from './plan';

const SLIDE_PX = 48;
const CROWN_FLIGHT_PX = 200;
const ENTER = { durationMs: RANK_SLIDE_DURATION_MS, curve: EASE_OUT };
const EXIT = { durationMs: RANK_SLIDE_DURATION_MS, delayMs: RANK_SLIDE_EXIT_DELAY_MS, curve: EASE };
const STILL = { durationMs: 0 };

export const WHOLE_PERCENT = { style: 'percent', maximumFractionDigits: 0 } as const;

const messages = defineMessages({
  contributed: { id: 'pODW6g', defaultMessage: '{channelName} contributed {share}' },
});

function ContributionCrown({ flyIn }: { flyIn: boolean }) {
  const fromX = mirrored(-CROWN_FLIGHT_PX);
  const flight = useRunOnceStyle(
    (at) => {
      'worklet';
      return { transform: [{ translateX: fromX * (1 - at) }, { translateY: -CROWN_FLIGHT_PX * (1 - at) }] };
    },
    flyIn ? { durationMs: CROWN_FLY_DURATION_MS, curve: EASE_OUT } : STILL,
  );
  return (
    <Animated.View style={[styles.crown, flight]} testID="highlight-zelvane-contributions-crown">
      <Picture uri={SHARED_CONTRIBUTION_CROWN_URI} size={22} />
    </Animated.View>
  );
}

/** One channel's share. A channel whose rank changed slides out of the old standings and into the new ones. */
export function ZelvaneContributionRow({
  row,
  isCurrentLevel,
}: {
  row: ContributionRow;
  isCurrentLevel: boolean;
}) {
  const intl = useIntl();
  const share = intl.formatNumber(row.share, WHOLE_PERCENT);
  const isLeader = row.rank === 0;
  // With reduced motion a leaving row would never be seen: its end state is invisible.
  const moves = !useReduceMotion() && row.rankChange !== 'none';
  const leaves = moves && !isCurrentLevel;
  const offset = mirrored(row.rankChange === 'up' ? SLIDE_PX : -SLIDE_PX);
  const timing = leaves ? EXIT : ENTER;
  const slide = useRunOnceStyle(
    (at) => {
      'worklet';
      return {
        opacity: leaves ? 1 - at : at,
        transform: [{ translateX: leaves ? -offset * at : offset * (1 - at) }],
      };
    },
    moves ? timing : STILL,
  );
  return (
    <Animated.View
      style={[styles.row, slide]}
      accessible
      role="group"
      aria-label={intl.formatMessage(messages.contributed, { channelName: row.displayName, share })}
    >
      <View aria-hidden>
        <ChannelAvatar channel={row} size={32} testID="highlight-zelvane-contributions-avatar" />
        {isLeader && <ContributionCrown flyIn={isCurrentLevel} />}
      </View>
      <CoreText type={isLeader ? 'body' : 'caption'} bold={isLeader}>
        {share}
      </CoreText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  crown: { position: 'absolute', top: -14, start: 10 },
});
