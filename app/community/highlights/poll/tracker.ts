import { clock } from '#app/platform';
import {
  channelPollKey,
  isPollEnded,
  POLL_ENDED_RESULT_LIFETIME_MS,
  pollStage,
  shouldReplaceDisplayedPoll,
} from '#app/pubsub';
import { createViewIds } from '../../kernel';
import {
  CommunityHighlightEventType,
  type HighlightAction,
  type HighlightDispatch,
  pushHighlight,
  removeHighlight,
  setDuration,
} from '../store';
import {
  type ChannelPollPayload,
  isPollDismissed,
  mergeViewablePollIntoLivePayload,
  type PollSettings,
  pollSettingsOf,
  reconcileChannelPollCounts,
  reconcileChannelPollVoteFloor,
} from './model';

export const pushChannelPollHighlight = (payload: ChannelPollPayload, viewId: string): HighlightAction =>
  pushHighlight(
    { type: CommunityHighlightEventType.ChannelPoll, payload, stage: pollStage(payload.status) },
    channelPollKey(payload.pollID),
    viewId,
  );

export const removeChannelPollHighlight = (pollID: string): HighlightAction =>
  removeHighlight(channelPollKey(pollID));

/** Puts a poll on the stack. Each payload of an ended poll restarts the time that its result stays. */
export function applyChannelPollSnapshot(
  dispatch: HighlightDispatch,
  payload: ChannelPollPayload,
  viewId: string,
): void {
  dispatch(pushChannelPollHighlight(payload, viewId));
  if (!isPollEnded(payload.status)) return;
  const now = clock().now();
  dispatch(setDuration(channelPollKey(payload.pollID), now, now + POLL_ENDED_RESULT_LIFETIME_MS));
}

/** Merges a channel's queried and pushed polls into one highlight. Ignores the polls that the viewer dismissed. */
export function createPollTracker(dispatch: HighlightDispatch) {
  const nextViewId = createViewIds();
  let held: { payload: ChannelPollPayload; isFromTopic: boolean } | null = null;
  let queried: { pollID: string; settings: PollSettings } | null = null;
  // The cached response still lists a cleared poll, and is applied again when the viewer's fields change.
  const clearedIds = new Set<string>();

  function admits(next: ChannelPollPayload): boolean {
    const isDismissed = ({ pollID }: ChannelPollPayload) => isPollDismissed(pollID, next.currentUserID);
    // A dismissed poll gets no updates, so it would stay open here and block the next poll.
    if (held && isDismissed(held.payload)) held = null;
    return !isDismissed(next) && shouldReplaceDisplayedPoll(held?.payload ?? null, next);
  }

  function apply(next: ChannelPollPayload, isFromTopic: boolean): void {
    if (!admits(next)) return;
    const payload =
      held?.payload.pollID === next.pollID ? reconcileChannelPollCounts(held.payload, next) : next;
    held = { payload, isFromTopic };
    applyChannelPollSnapshot(dispatch, payload, nextViewId('channel-poll-view'));
    reconcileChannelPollVoteFloor(payload.pollID, payload);
  }

  function applyQueried(payload: ChannelPollPayload): void {
    const isDisplayed = held?.payload.pollID === payload.pollID;
    if (clearedIds.has(payload.pollID)) return;
    if (!isDisplayed && !admits(payload)) return;
    queried = { pollID: payload.pollID, settings: pollSettingsOf(payload) };
    if (isDisplayed && held?.isFromTopic)
      apply(mergeViewablePollIntoLivePayload(held.payload, payload), true);
    else apply(payload, false);
  }

  /** Removes one poll. The last poll is archived while the next one runs, so others stay untouched. */
  function clear(pollID: string): void {
    clearedIds.add(pollID);
    if (held?.payload.pollID === pollID) held = null;
    if (queried?.pollID === pollID) queried = null;
    dispatch(removeChannelPollHighlight(pollID));
  }

  return {
    settingsOf: (pollID: string): PollSettings | undefined =>
      queried?.pollID === pollID ? queried.settings : undefined,
    applyPushed: (payload: ChannelPollPayload) => apply(payload, true),
    applyQueried,
    /** Replaces a poll that the service no longer returns. The message that archived it was missed. */
    applyReread(payload: ChannelPollPayload | null): void {
      const pollID = held?.payload.pollID;
      if (!pollID || payload?.pollID === pollID) return;
      clear(pollID);
      // It may have been refused already, while the archived poll still counted as open.
      if (payload) applyQueried(payload);
    },
    /** Removes a poll that is still open. Its end won't be heard, and it would keep later polls away. */
    leave(): void {
      if (!held || isPollEnded(held.payload.status)) return;
      dispatch(removeChannelPollHighlight(held.payload.pollID));
      held = null;
    },
    clear,
  };
}
