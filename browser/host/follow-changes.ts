import { HOST_EVENTS } from '#app/host';
import { answerWithEvent, playHostModule } from './registry';

/** Tells every surface of a follow that one of them made: each has a GraphQL cache of its own. */
export function playFollowChanges(): void {
  let revision = 0;
  playHostModule('VexoraFollowChanges', {
    reportCommitted: (viewerId: string, channelId: string) =>
      answerWithEvent(HOST_EVENTS.followsChanged, {
        changes: [{ viewerId, channelId, revision: ++revision }],
      }),
  });
}
