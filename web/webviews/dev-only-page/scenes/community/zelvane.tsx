/*
 * Plays the celebration that fits the channel's current Zelvane train and shows the train's
 * progress and details. The hook supplies phase, train and points per sub; these select the
 * celebration, which goes to both the label and the player. Impressions are tracked from the
 * player's callback, the other events from an action.
 */
import { LayoutBox } from '#web/core-ui/layout';
import { LeaderboardProgressBar } from '#web/features/channel-leaderboard';
import {
  CelebrationExperimentVariant,
  CelebrationPlayer,
  celebrationLevelLabel,
  selectZelvaneCelebration,
  trackZelvaneApproachingImpression,
  trackZelvaneAvailability,
  trackZelvaneCardInteraction,
  trackZelvaneCelebrationImpression,
  useZelvaneTrain,
  ZelvaneAvailabilityReason,
  ZelvaneAvailabilityResult,
  ZelvaneAvailabilitySource,
} from '#web/features/zelvane';
import { Action, type SceneChannel, Section, Value } from '../../scene';

const FIREWORKS_LEVEL = 2;

export function Zelvane({ channel }: { channel: SceneChannel }) {
  // The three named fields feed the selection below, and whatever else the hook returns is shown
  // as train details.
  const { phase, train, pointsPerSub, ...details } = useZelvaneTrain(channel.id);
  const celebration = selectZelvaneCelebration(phase, train, pointsPerSub);

  function sendEvents(): void {
    // The card event needs an ID even when no train is running, hence the example one.
    trackZelvaneCardInteraction(channel.id, train?.id ?? 'example-zelvane', 'expand');
    trackZelvaneApproachingImpression({ channel_id: channel.id });
    trackZelvaneAvailability({
      channel_id: channel.id,
      result: ZelvaneAvailabilityResult.Success,
      source: ZelvaneAvailabilitySource.Progress,
      reason: ZelvaneAvailabilityReason.None,
    });
  }

  // The impression reports the celebration passed to the callback, not the one from this render,
  // and its train ID is undefined without a train. The progress bar needs a train, since both of
  // its numbers come from train.progress.
  return (
    <Section title="Zelvane">
      <Value name="celebration" value={`${phase} ${celebrationLevelLabel(celebration)}`} />
      <LayoutBox position="relative" height={240} background="alt" borderRadius="large">
        <CelebrationPlayer
          celebration={celebration}
          fireworksLevel={FIREWORKS_LEVEL}
          onPlay={(played, animationType) =>
            trackZelvaneCelebrationImpression({
              channelID: channel.id,
              trainID: train?.id,
              celebration: played,
              animationType,
              channelTreatment: CelebrationExperimentVariant.VariantA,
            })
          }
        />
      </LayoutBox>
      {train && (
        <LeaderboardProgressBar
          currentContributions={train.progress.progression}
          targetContributions={train.progress.goal}
          height={8}
        />
      )}
      <Value name="train details" value={details} />
      <Action label="Send the Zelvane events" run={sendEvents} />
    </Section>
  );
}
