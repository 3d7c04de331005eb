/*
 * Shows one progression track: its equipped lane with the progress made, and a group of radio
 * tiles to pick another lane. Which lane is equipped comes from the track alone; the card's own
 * state is just whether the tiles are open for a swap. A press on a tile goes up through
 * `onSelectLane`, and the card shows the new lane once the track arrives with it equipped.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreImage,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  Layout,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { type EvolutionLane, laneSelectorName, type ProgressionTrack } from '../model';
import { CardFrame, CardHeading } from '../views';
import { DayProgress } from './day-progress';
import { FlipBadge } from './flip-badge';
import { RewardRow } from './reward-rows';
import { RewardThumbnailStack } from './thumbnail-stack';

const TEST_ID = 'evolution-drop-card';

/**
 * `goal` is the visible sentence under the bar, and `dayWithGoal` repeats it after the day for the
 * bar's spoken label. A change of wording has to be made in both.
 */
const messages = defineMessages({
  title: { id: 'EvolutionDrop.title', defaultMessage: 'Evolution' },
  swap: { id: 'EvolutionDrop.swap', defaultMessage: 'Swap ({count})' },
  empty: { id: 'EvolutionDrop.empty', defaultMessage: 'Please select a Wispling!' },
  minutes: { id: 'EvolutionDrop.minutes', defaultMessage: '{current}/{required}m' },
  goal: {
    id: 'EvolutionDrop.goal',
    defaultMessage: 'Watch {minutes} minutes each day for {days} days to evolve your badge.',
  },
  dayWithGoal: {
    id: 'EvolutionDrop.dayWithGoal',
    defaultMessage: '{day}. Watch {minutes} minutes each day for {days} days to evolve your badge.',
  },
});

/**
 * Each tile has a transparent border as wide as the coloured one. Equipping a lane then changes
 * only the colour, and the image inside doesn't shift.
 */
const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    empty: {
      padding: spacing.s0150,
      borderWidth: 1,
      borderStyle: 'dashed',
      borderColor: colors.textAlt2,
      borderRadius: radii.medium,
    },
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100 },
    tile: {
      width: 48,
      height: 48,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 2,
      borderColor: 'transparent',
      borderRadius: radii.medium,
      backgroundColor: colors.backgroundAlt,
    },
    equipped: { borderColor: colors.fillBrand },
    pressed: { opacity: 0.6 },
    image: { width: 28, height: 28 },
  }),
);

/** The form that the viewer holds, which the lane evolves. */
const selectorImageOf = (lane: EvolutionLane): string => lane.selectorImageURL ?? lane.imageURL;

/**
 * The card keys this component by lane ID, so a newly equipped lane mounts afresh. `FlipBadge`
 * turns only on mount, and would otherwise not play for the new lane. The day and the percentage
 * come ready from the lane, unlike in a daily drop's row, which sums them from its days.
 */
function EquippedLane({ lane, now }: { lane: EvolutionLane; now: number }) {
  const intl = useIntl();
  const { current, required, windowExpiresAt, nextWindowStartsAt } = lane;
  const name = laneSelectorName(intl, lane);
  // The same two numbers fill the visible sentence and the bar's label, so they can't disagree.
  const goal = { minutes: required, days: lane.totalDays };
  return (
    <Layout gap="s0100" testID={`${TEST_ID}-equipped`}>
      <RewardRow
        reward={{ name, distributionType: lane.distributionType }}
        caption={lane.categoryLabel}
        icon={
          <FlipBadge
            rewardURL={selectorImageOf(lane)}
            badgeURL={lane.imageURL}
            isEvolved={lane.isComplete}
            name={name}
          />
        }
      />
      <DayProgress
        day={lane.currentDay}
        totalDays={lane.totalDays}
        percent={lane.progressPercent}
        amount={intl.formatMessage(messages.minutes, { current, required })}
        window={{ goalMet: lane.isDayComplete, windowExpiresAt, nextWindowStartsAt }}
        now={now}
        describe={(day) => intl.formatMessage(messages.dayWithGoal, { day, ...goal })}
        testID={TEST_ID}
      />
      <CoreText type="caption" color="alt-2">
        {intl.formatMessage(messages.goal, goal)}
      </CoreText>
    </Layout>
  );
}

interface EvolutionDropCardProps {
  track: ProgressionTrack;
  now: number;
  /**
   * Called only for a lane that isn't equipped yet. The card doesn't wait for the result.
   */
  onSelectLane(trackID: string, laneID: string): void;
}

/** The equipped lane of a track, and the tiles to choose another. */
export function EvolutionDropCard({ track, now, onSelectLane }: EvolutionDropCardProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  // This opens the tiles only on top of an equipped lane. Without one they are shown whatever the
  // value, as there is nothing else to start from.
  const [isSwapping, setSwapping] = useState(false);
  // If several lanes were marked as equipped, the first would be shown above and the rest would
  // count among the others.
  const equipped = track.lanes.find((lane) => lane.isEquipped);
  // These are compared by identity, so with nothing equipped every lane is in this list; the swap
  // button still stays away, because it needs an equipped lane. With four lanes and one equipped,
  // the button reads "Swap (3)", while the opened group has all four tiles, the equipped one
  // checked.
  const others = track.lanes.filter((lane) => lane !== equipped);

  function select(lane: EvolutionLane): void {
    // The tiles close at once, before the outcome is known. If the change is refused, the former
    // lane simply stays on show.
    setSwapping(false);
    // A press on the lane that is already equipped just closes the tiles and sends no request.
    if (!lane.isEquipped) onSelectLane(lane.trackID, lane.laneID);
  }
  return (
    <CardFrame testID={TEST_ID}>
      <CardHeading title={intl.formatMessage(messages.title)}>
        {equipped && others.length > 0 && (
          <>
            <RewardThumbnailStack
              urls={others.map(selectorImageOf)}
              size="lane"
              testID={`${TEST_ID}-others`}
            />
            <Button
              variant="secondary"
              size="small"
              accessibilityState={{ expanded: isSwapping }}
              onPress={() => setSwapping(!isSwapping)}
              testID={`${TEST_ID}-swap`}
            >
              {intl.formatMessage(messages.swap, { count: others.length })}
            </Button>
          </>
        )}
      </CardHeading>
      {equipped ? (
        <EquippedLane key={equipped.laneID} lane={equipped} now={now} />
      ) : (
        <View style={styles.empty}>
          <CoreText color="alt-2" textAlign="center">
            {intl.formatMessage(messages.empty)}
          </CoreText>
        </View>
      )}
      {(isSwapping || !equipped) && (
        <View style={styles.tiles} accessibilityRole="radiogroup">
          {track.lanes.map((lane) => (
            <CoreInteractive
              key={lane.laneID}
              accessibilityRole="radio"
              accessibilityLabel={laneSelectorName(intl, lane)}
              accessibilityState={{ checked: lane.isEquipped }}
              onPress={() => select(lane)}
              style={({ pressed }) => [
                styles.tile,
                lane.isEquipped && styles.equipped,
                pressed && styles.pressed,
              ]}
              testID={`${TEST_ID}-lane-${lane.laneID}`}
            >
              <CoreImage src={selectorImageOf(lane)} alt="" resizeMode="contain" style={styles.image} />
            </CoreInteractive>
          ))}
        </View>
      )}
    </CardFrame>
  );
}
