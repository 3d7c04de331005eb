/*
 * Turns the notices of a one-tap streak into chat events: its start, its breakpoints, redeemed
 * gifts and its end. Each read gathers the tags and each toLine renames them for the event, with
 * the gift id becoming productId. The field zibsAmount therefore differs in meaning by event: the
 * whole streak's size, the amount spent or the threshold reached.
 */
import { type NoticeReader, userNotice } from './kind';

/** Contributor names to their taps, in the server's order. */
function getLargestContributors({ tags, text, number }: NoticeReader): Map<string, number> {
  // A Map iterates in insertion order, which keeps the ranking. A repeated name keeps its first
  // place but takes the later tap count.
  const contributors = new Map<string, number>();
  // Don't trust the count: there can't be more contributors than tags.
  const count = Math.min(number('largest-contributor-count'), tags.size);
  // Contributor tags are numbered from 1, and a count of 0 or less leaves the map empty.
  for (let index = 1; index <= count; index++) {
    contributors.set(text(`contributor-${index}`), number(`contributor-${index}-taps`));
  }
  return contributors;
}

/** The stages of a one-tap cheering combo. */
export const oneTapNotices = {
  onetapstreakstarted: userNotice({
    read: ({ channel, text, number }) => ({
      channel,
      giftCost: number('gift-cost'),
      giftID: text('gift-id'),
      msRemaining: number('ms-remaining'),
    }),
    // Rounds up so that a streak with time left doesn't show 0: 1500 ms gives 2 seconds and 1 ms
    // gives 1.
    toLine: ({ giftID, msRemaining }, { base }) => ({
      type: 'onetapstreakstarted',
      ...base,
      productId: giftID,
      remainingSeconds: Math.ceil(msRemaining / 1000),
    }),
  }),

  onetapstreakexpired: userNotice({
    read: (notice) => ({
      channel: notice.channel,
      channelDisplayName: notice.text('channel-display-name'),
      giftID: notice.text('gift-id'),
      largestContributors: getLargestContributors(notice),
      streakSizeZibs: notice.number('streak-size-zibs'),
      streakSizeTaps: notice.number('streak-size-taps'),
    }),
    // Contributors without a name share the empty key in the map, and the filter drops that entry
    // before the pairs become objects.
    toLine: (payload, { base }) => ({
      type: 'onetapstreakexpired',
      ...base,
      productId: payload.giftID,
      channelDisplayName: payload.channelDisplayName,
      zibsAmount: payload.streakSizeZibs,
      totalTaps: payload.streakSizeTaps,
      topContributions: [...payload.largestContributors]
        .filter(([userName]) => userName !== '')
        .map(([userName, tapCount]) => ({ userName, tapCount })),
    }),
  }),

  onetapgiftredeemed: userNotice({
    read: ({ channel, text, number }) => ({
      channel,
      giftID: text('gift-id'),
      userDisplayName: text('user-display-name'),
      zibsSpent: number('zibs-spent'),
    }),
    toLine: ({ giftID, userDisplayName, zibsSpent }, { base }) => ({
      type: 'onetapgiftredeemed',
      ...base,
      productId: giftID,
      userDisplayName,
      zibsAmount: zibsSpent,
    }),
  }),

  onetapbreakpointachieved: userNotice({
    read: ({ channel, text, number }) => ({
      channel,
      breakpointNumber: number('breakpoint-number'),
      breakpointThresholdZibs: number('breakpoint-threshold-zibs'),
      giftID: text('gift-id'),
    }),
    // The event's type is shorter than the notice's key, so code that handles the event must match
    // "onetapbreakpoint".
    toLine: ({ giftID, breakpointNumber, breakpointThresholdZibs }, { base }) => ({
      type: 'onetapbreakpoint',
      ...base,
      productId: giftID,
      zibsAmount: breakpointThresholdZibs,
      breakpointNumber,
    }),
  }),
};
