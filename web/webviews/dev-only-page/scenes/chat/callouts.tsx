import { use } from 'react';
import { useSearchParams } from 'react-router';
import { getUniqueID } from '#app/platform';
import {
  CalloutTrackingType,
  emoteLevelingCollectionCallout,
  type PrivateCalloutEntry,
  PrivateCalloutEventType,
  PrivateCalloutQueueContext,
  PrivateCalloutVisibleContext,
  trackCalloutEligibilityDecision,
  usePrivateCalloutProgress,
} from '#web/features/chat-private-callouts';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';
import { CalloutCard } from './callout-card';

const resubCallout = (key = getUniqueID()): PrivateCalloutEntry => ({
  key,
  event: { type: PrivateCalloutEventType.ShareResub },
});

export function Callouts({ channel }: { channel: SceneChannel }) {
  const queue = use(PrivateCalloutQueueContext);
  const isVisible = use(PrivateCalloutVisibleContext);
  const progress = usePrivateCalloutProgress();
  const [query, setQuery] = useSearchParams();
  const { callouts, pinnedCallout } = queue;
  const [head] = callouts;
  const place = { channelID: channel.id, channelLogin: channel.login };
  const otherLogin = channel.login === 'marlow' ? 'orla' : 'marlow';

  function pin(entry: PrivateCalloutEntry): void {
    queue.pinCallout(entry);
    queue.popCallout();
  }

  function queueOnce(): void {
    const isQueued = callouts.some(({ event }) => event.type === PrivateCalloutEventType.ShareResub);
    trackCalloutEligibilityDecision({
      decision: isQueued ? 'suppressed' : 'shown',
      suppressionReason: isQueued ? 'already_queued' : undefined,
      calloutType: CalloutTrackingType.Resub,
      channelID: channel.id,
    });
    queue.pushCallout(resubCallout(), true);
  }

  return (
    <Section title="Private callouts">
      <Row>
        <Action label="Queue a resub" run={() => queue.pushCallout(resubCallout())} />
        <Action label="Queue one at most" run={queueOnce} />
        <Action
          label="Jump the queue"
          run={() => queue.pushPriorityCallout(emoteLevelingCollectionCallout(channel.id))}
        />
        <Action label="Replace the head" run={() => queue.upsertCallout(resubCallout(head?.key))} />
        <Action
          label="Clear the resubs"
          run={() => queue.clearCalloutType(PrivateCalloutEventType.ShareResub)}
        />
        <Action
          label={`Go to ${otherLogin}`}
          run={() => setQuery({ ...Object.fromEntries(query), channel: otherLogin })}
        />
      </Row>
      {pinnedCallout && (
        <CalloutCard
          key={`pinned-${pinnedCallout.key}`}
          {...place}
          entry={pinnedCallout}
          onClose={queue.unpinCallout}
        />
      )}
      {head && (
        <CalloutCard
          key={head.key}
          {...place}
          entry={head}
          onPin={() => pin(head)}
          onClose={queue.popCallout}
        />
      )}
      <Value name="queue" value={callouts.map(({ event }) => event.type).join(', ') || 'empty'} />
      <Value name="pinned" value={pinnedCallout?.event.type ?? 'nothing'} />
      <Value name="card contexts" value={{ isVisible, remaining: progress.getRemainingProgress() }} />
    </Section>
  );
}
