import { isQueuePillVisible, requestToJoinKey } from '#app/pubsub';
import {
  CommunityHighlightEventType,
  type HighlightDispatch,
  pushHighlight,
  removeHighlight,
} from '../../highlights/store';
import { createViewIds } from '../../kernel';
import type { RtjQueue } from '../model';

export interface RtjQueuePayload extends RtjQueue {
  channelID: string;
  channelLogin: string;
  currentUserID: string | undefined;
  isViewerInvited: boolean;
}

/** Returns a function that makes the stack show a queue's card, or none. One queue keeps one view id. */
export function createCardKeeper(dispatch: HighlightDispatch) {
  const nextViewId = createViewIds();
  let shown: { id: string; viewId: string } | null = null;
  return function applyRequestToJoinResult(queue: RtjQueuePayload | null): void {
    const payload = queue && isQueuePillVisible(queue.status) ? queue : null;
    const id = payload && requestToJoinKey(payload.queueID);
    if (shown && shown.id !== id) {
      dispatch(removeHighlight(shown.id));
      shown = null;
    }
    if (!payload || !id) return;
    shown ??= { id, viewId: nextViewId('request-to-join-view') };
    dispatch(
      pushHighlight({ type: CommunityHighlightEventType.RequestToJoinQueueOpen, payload }, id, shown.viewId),
    );
  };
}
