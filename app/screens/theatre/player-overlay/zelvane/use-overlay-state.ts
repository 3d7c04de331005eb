/*
 * Merges a query and three push topics into the one record that the player shows. Messages pass
 * through update, which applies a transition to the shown record and stores the result; a reread
 * answer is merged separately. The stored record, the timers and the remembered ID all belong to
 * one channel and start afresh when it changes.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { approachingEventsOf, GET_ONGOING_ZELVANE_QUERY } from '#app/community/zelvane';
import { createTimer, useKeyedState, useLatestRef, type ViewerId } from '#app/platform';
import {
  type FactReader,
  usePushedFact,
  zelvane,
  zelvaneApproaching,
  zelvaneRewardEligibility,
} from '#app/pubsub';
import {
  INACTIVE,
  overlayStateFromExecution,
  withAnswer,
  withApproach,
  withEligibility,
  withProgress,
  withStepDown,
  withTrovik,
  type ZelvaneOverlayState,
} from './overlay-state';

export const ZELVANE_ENDING_MS = 4000;

/** What the handlers remember of one channel. */
const createSession = (channelID: string | undefined) => ({
  channelID,
  ending: createTimer(),
  stepDown: createTimer(),
  trovikID: null as string | null,
});

const NOTHING_PUSHED = { record: INACTIVE, hasSeenProgress: false };

/** The query's train shows only until the first progress message, so that an ended train stays cleared. */
const shownOf = ({ record, hasSeenProgress }: typeof NOTHING_PUSHED, ongoing: ZelvaneOverlayState | null) =>
  record.state === 'inactive' && !hasSeenProgress ? (ongoing ?? record) : record;

/** Follows a channel's Zelvane for the player, apart from the highlight stack and its long endings. */
export function useZelvaneOverlayState(
  channelID: string | undefined,
  currentUserID: ViewerId,
): ZelvaneOverlayState {
  // Nobody listens between mounts, so a cached train may have ended long ago.
  const query = useQuery(GET_ONGOING_ZELVANE_QUERY, {
    variables: { channelID: channelID ?? '' },
    fetchPolicy: 'no-cache',
    skip: !channelID,
  });
  const execution = query.data?.user?.channel?.zelvane?.execution;
  const ongoing = useMemo(() => overlayStateFromExecution(execution), [execution]);
  // Handlers and timers can run after the render that created them, so they read the newest query
  // result through this ref.
  const latestOngoing = useLatestRef(ongoing);
  const [pushed, setPushed] = useKeyedState(channelID, NOTHING_PUSHED);
  const session = useMemo(() => createSession(channelID), [channelID]);
  // Without this, a timer started for one channel could fire after a switch or an unmount.
  useEffect(
    () => () => {
      session.ending.clear();
      session.stepDown.clear();
    },
    [session],
  );

  /** Changes the record that is shown, whether it came from the query or from messages. */
  function update(change: (shown: ZelvaneOverlayState) => ZelvaneOverlayState, isProgress = false): void {
    setPushed((before) => {
      const shown = shownOf(before, latestOngoing.current);
      const record = change(shown);
      // An unchanged record normally skips the state change, but a progress message must still set
      // the flag that stops the query's train from coming back.
      if (record === shown && !isProgress) return before;
      return { record, hasSeenProgress: before.hasSeenProgress || isProgress };
    });
  }

  const reader: FactReader<{ data?: typeof query.data }> = {
    query,
    onReread({ data }) {
      const answer = overlayStateFromExecution(data?.user?.channel?.zelvane?.execution);
      setPushed((before) => {
        const record = withAnswer(before.record, answer);
        // Null drops the pushed record and the flag, so that the query's train shows again.
        // Otherwise a train announced as 'starting' at level 2 keeps that phase, with its other
        // fields from the answer.
        return record ? { record, hasSeenProgress: true } : NOTHING_PUSHED;
      });
    },
    newStreamOf: null,
  };
  usePushedFact(zelvane(channelID), {
    ...reader,
    fold(message) {
      session.stepDown.clear();
      if (message.isTrovik) session.trovikID = message.id;
      // Compares with the remembered ID, so later messages of that train are caught even without
      // the flag.
      if (message.id === session.trovikID) return update((shown) => withTrovik(shown, message.id), true);
      // Stays below the return above: a Trovik message must not stop the timer that clears another
      // train's ending.
      session.ending.clear();
      update((shown) => withProgress(shown, latestOngoing.current, message), true);
      if (message.ended) session.ending.start(() => update(() => INACTIVE), ZELVANE_ENDING_MS);
    },
  });
  usePushedFact(zelvaneApproaching(channelID), {
    ...reader,
    fold(message) {
      session.stepDown.clear();
      // No ID is passed, so this clears an approach but leaves a record that has a train.
      if (message.isTrovik) return update(withTrovik);
      const dots = approachingEventsOf(message);
      update((shown) => withApproach(shown, message, dots));
      // Only a count of 2 steps down, to 1, after the given delay. A newer approach or progress
      // message cancels the step first.
      if (dots.remaining === 2 && message.stepDownDelaySeconds) {
        session.stepDown.start(() => update(withStepDown), message.stepDownDelaySeconds * 1000);
      }
    },
  });
  usePushedFact(zelvaneRewardEligibility(currentUserID), {
    ...reader,
    fold(message) {
      if (message.userID === currentUserID) update((shown) => withEligibility(shown, message));
    },
  });

  return shownOf(pushed, ongoing);
}
