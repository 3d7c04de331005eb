/*
 * Feeds poll updates from push messages, the first query and rereads through one handler, which
 * checks them against the last accepted poll. An open poll is pushed as a plain event, while an
 * ended one goes to the shared results helper, which times its removal. A different poll clears
 * the entry of the one before it.
 */
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import {
  type ChannelPollEvent,
  ChannelPollService,
  channelPollFromViewablePoll,
  channelPollKey,
  GET_VIEWABLE_POLL_QUERY,
  isPollEnded,
  type QueriedPoll,
  shouldReplaceDisplayedPoll,
} from '#app/pubsub';
import { isPollDismissed } from '../../highlights/poll/model';
import { toPollInput, winningPollChoice } from '../inputs';
import { type PushOptions, pushEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';
import { useBootstrapSeed } from './use-bootstrap-seed';
import { useResults } from './use-results';

const messages = defineMessages({
  open: { id: 'EventsBar.pollAnnouncement', defaultMessage: 'New Poll!' },
  ended: { id: 'EventsBar.pollResultAnnouncement', defaultMessage: 'Poll results are in!' },
});

/** Keeps the channel's poll in the bar: while it is open, then with its winner. */
export function PollEventService({ channelId, currentUserID, isLive }: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();
  const results = useResults();
  // Holds the accepted poll whether open or ended, also when the viewer dismissed it and no entry
  // was pushed.
  const last = useRef<ChannelPollEvent | null>(null);

  function onPollCleared(pollID: string): void {
    // Clearing an older poll must not forget the newer one that replaced it.
    if (last.current?.pollID === pollID) last.current = null;
    results.remove(channelPollKey(pollID));
  }

  // Without explicit options, a poll that was not just created counts as seeded.
  function onPollUpdate(poll: ChannelPollEvent, options: PushOptions = { seeded: !poll.created }): void {
    const previous = last.current;
    const isSame = previous?.pollID === poll.pollID;
    // An update that the comparison refuses still passes when it is a different poll marked as
    // just created.
    if (!shouldReplaceDisplayedPoll(previous, poll) && (isSame || !poll.created)) return;
    if (previous && !isSame) onPollCleared(previous.pollID);
    last.current = poll;
    // This comes before the dismissal check, so a poll that the viewer dismissed while open still
    // shows its result. With 3, 3 and 1 votes of 7, the first choice wins with 43 percent; without
    // votes there is no winner and the title is shown.
    if (isPollEnded(poll.status)) {
      const winner = winningPollChoice(poll.choices, poll.totalVotes);
      const text = winner ? results.winnerText(winner.title, winner.percent) : poll.title;
      results.show(toPollInput(poll, inputContext(channelId, formatMessage(messages.ended), text)), options);
      return;
    }
    // Votes change nothing that the entry shows.
    if (isSame || isPollDismissed(poll.pollID, currentUserID)) return;
    const context = inputContext(channelId, formatMessage(messages.open), poll.title);
    dispatch(pushEvent(toPollInput(poll, context), options));
  }

  function onReread(answer: QueriedPoll | null): void {
    const shownID = last.current?.pollID;
    // An answer with no poll, or with another one, clears the shown poll first. The same poll goes
    // on to the normal update, where the usual comparison applies.
    const poll = channelPollFromViewablePoll(answer);
    // The message that archived the poll was among those missed.
    if (shownID && poll?.pollID !== shownID) onPollCleared(shownID);
    if (poll) onPollUpdate(poll);
  }

  useBootstrapSeed({
    query: GET_VIEWABLE_POLL_QUERY,
    channelId,
    isLive,
    toEvent: (data) => channelPollFromViewablePoll(data.user?.viewablePoll),
    seed: onPollUpdate,
  });

  return (
    <ChannelPollService
      channelId={channelId}
      onPollUpdate={onPollUpdate}
      onPollCleared={onPollCleared}
      onReread={onReread}
    />
  );
}
