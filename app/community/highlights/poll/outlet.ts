import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { clock, parseTime, toPhoneTimeText } from '#app/platform';
import { channelPollKey, isPollEnded, pollStage } from '#app/pubsub';
import {
  type EntryTexts,
  type EventsBarInput,
  type EventsBarStore,
  formatResult,
  leavesIn,
} from '../../events-bar';
import { createViewIds } from '../../kernel';
import {
  CommunityHighlightEventType,
  type HighlightInput,
  type HighlightStackStore,
  lasting,
} from '../store';
import { type ChannelPollPayload, forgetPoll, isPollDismissed, type PollCounts, publishPoll } from './model';
import type { PollOutlet } from './tracker';

/** How long a result stays above chat, counted again from each message about it, and in the events bar. */
const CARD_RESULT_SECONDS = 60;
export const ENTRY_RESULT_SECONDS = 30;

const messages = defineMessages({
  open: { id: 'EventsBar.pollAnnouncement', defaultMessage: 'New Poll!' },
  ended: { id: 'EventsBar.pollResultAnnouncement', defaultMessage: 'Poll results are in!' },
});

export const pollCard = (payload: ChannelPollPayload, viewUUID: string): HighlightInput => ({
  id: channelPollKey(payload.pollID),
  viewUUID,
  event: { type: CommunityHighlightEventType.ChannelPoll, payload, stage: pollStage(payload.status) },
  ...(isPollEnded(payload.status) && lasting(CARD_RESULT_SECONDS)),
});

export const pollEntry = (
  { pollID, title, status, startedAt }: ChannelPollPayload,
  texts: EntryTexts,
): EventsBarInput<'poll'> => ({
  ...texts,
  id: channelPollKey(pollID),
  type: 'poll',
  payload: { pollID, title },
  stage: pollStage(status),
  createdAtMs: parseTime(toPhoneTimeText(startedAt)) ?? undefined,
});

export function openPollCountdown({ durationSeconds, remainingDurationMilliseconds }: ChannelPollPayload) {
  const durationMs = durationSeconds * 1000;
  return { durationMs, startTimeMs: clock().now() - (durationMs - remainingDurationMilliseconds) };
}

/** The choice with the most votes; the first of a tie. Null while nobody has voted. */
export function winningPollChoice({ choices, totalVotes }: PollCounts) {
  const most = Math.max(...choices.map((choice) => choice.totalVotes));
  const winner = choices.find((choice) => choice.totalVotes === most);
  if (!winner || totalVotes <= 0) return null;
  return { title: winner.title, percent: Math.round((most / totalVotes) * 100) };
}

/** Shows a poll as a card above chat and, if the theatre has an events bar, as an entry there. */
export function createPollOutlet(
  stack: HighlightStackStore,
  bar: EventsBarStore | null,
  readIntl: () => IntlShape,
): PollOutlet {
  const nextViewId = createViewIds();
  let shownID: string | undefined;

  function showOpen(poll: ChannelPollPayload, seeded: boolean): void {
    const announcementText = readIntl().formatMessage(messages.open);
    const entry = pollEntry(poll, { channelId: poll.channelID, announcementText, displayText: poll.title });
    bar?.pushEvent({ ...entry, countdown: openPollCountdown(poll) }, { seeded });
  }

  function showResult(poll: ChannelPollPayload, isNews: boolean, seeded: boolean): void {
    const intl = readIntl();
    const winner = winningPollChoice(poll);
    const entry = pollEntry(poll, {
      channelId: poll.channelID,
      announcementText: intl.formatMessage(messages.ended),
      displayText: winner ? formatResult(intl, winner.title, winner.percent) : poll.title,
    });
    if (isNews) bar?.pushEvent({ ...entry, ...leavesIn(ENTRY_RESULT_SECONDS) }, { seeded, again: true });
    else bar?.updateEvent(entry);
  }

  return {
    show(poll, { isNews, isSeeded }) {
      if (shownID && shownID !== poll.pollID) {
        forgetPoll(shownID);
        bar?.removeEvent(channelPollKey(shownID));
      }
      shownID = poll.pollID;
      publishPoll(poll);
      const isEnded = isPollEnded(poll.status);
      const hasCard = () => stack.getState().highlights.some(({ id }) => id === channelPollKey(poll.pollID));
      // Votes come by the second. Only the open card and sheet show them, and read them from there. A result that the
      // service repeats doesn't bring the card back.
      if ((!isNews && !(isEnded && hasCard())) || isPollDismissed(poll)) return;
      stack.pushHighlight(pollCard(poll, nextViewId('channel-poll-view')));
      if (isEnded) showResult(poll, isNews, isSeeded);
      else showOpen(poll, isSeeded);
    },
    hide(pollID) {
      stack.removeHighlight(channelPollKey(pollID));
      bar?.removeEvent(channelPollKey(pollID));
    },
  };
}
