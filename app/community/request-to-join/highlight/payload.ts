import type { ViewerId } from '#app/platform';
import { isQueuePillVisible, requestToJoinKey } from '#app/pubsub';
import type { EntryTexts, EventsBarInput, EventsBarStore } from '../../events-bar';
import { CommunityHighlightEventType, type HighlightStackStore } from '../../highlights/store';
import { createViewIds } from '../../kernel';
import type { RtjQueue } from '../model';

export interface RtjQueuePayload extends RtjQueue {
  channelID: string;
  channelLogin: string;
  currentUserID: ViewerId;
  isViewerInvited: boolean;
}

export const joinRequestEntry = (
  { queueID, isFollowersEnabled, isSubsEnabled }: RtjQueue,
  texts: EntryTexts,
): EventsBarInput<'join-request'> => ({
  ...texts,
  id: requestToJoinKey(queueID),
  type: 'join-request',
  payload: {
    queueID,
    acceptedViewerTypes: [
      ...(isFollowersEnabled ? (['follower'] as const) : []),
      ...(isSubsEnabled ? (['subscriber'] as const) : []),
    ],
  },
});

interface Outlets {
  stack: HighlightStackStore;
  bar: EventsBarStore | null;
  /** Returns what the events bar says of an open queue. */
  texts(): Omit<EntryTexts, 'channelId'>;
}

/** Returns a function that shows a queue above chat and in the events bar, or none. One queue keeps one view id. */
export function createCardKeeper({ stack, bar, texts }: Outlets) {
  const nextViewId = createViewIds();
  let shown: { id: string; viewId: string } | null = null;
  return function applyRequestToJoinResult(queue: RtjQueuePayload | null): void {
    const payload = queue && isQueuePillVisible(queue.status) ? queue : null;
    const id = payload && requestToJoinKey(payload.queueID);
    if (shown && shown.id !== id) {
      stack.removeHighlight(shown.id);
      bar?.removeEvent(shown.id);
      shown = null;
    }
    if (!payload || !id) return;
    const isNews = !shown;
    shown ??= { id, viewId: nextViewId('request-to-join-view') };
    stack.pushHighlight({
      id,
      viewUUID: shown.viewId,
      event: { type: CommunityHighlightEventType.RequestToJoinQueueOpen, payload },
    });
    // The entry says only that the queue is open.
    if (isNews)
      bar?.pushEvent(joinRequestEntry(payload, { channelId: payload.channelID, ...texts() }), {
        standing: true,
      });
  };
}
