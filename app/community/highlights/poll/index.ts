import { lazyComponent } from '#app/components';
import { clock } from '#app/platform';
import { isPollEnded } from '#app/pubsub';
import { type HighlightKind, type HighlightRegistration, highlightRegistrationLabels } from '../registry';
import { CommunityHighlightEventType } from '../store';
import type { ChannelPollPayload } from './model';
import { winningPollChoice } from './outlet';
import { ChannelPollHighlightService } from './service';

export { type ChannelPollPayload, publishPoll } from './model';
export { ENTRY_RESULT_SECONDS, openPollCountdown, pollCard, pollEntry, winningPollChoice } from './outlet';

const channelPollHighlightRegistration: HighlightRegistration<ChannelPollPayload> = {
  type: CommunityHighlightEventType.ChannelPoll,
  label: highlightRegistrationLabels.channelPoll,
  renderer: lazyComponent(async () => (await import('./card')).ChannelPollHighlightRenderer),
  ownsChrome: true,
  compactText({ event: { payload } }) {
    const winner = isPollEnded(payload.status) && winningPollChoice(payload);
    return winner ? `${winner.title} ✓` : payload.title;
  },
  compactCountdown({ event: { payload } }) {
    const { status, endsAtMs, durationSeconds } = payload;
    if (isPollEnded(status) || endsAtMs === undefined) return null;
    const durationRemaining = Math.max(0, (endsAtMs - clock().now()) / 1000);
    return { duration: durationSeconds, durationRemaining, endTimeMs: endsAtMs };
  },
};

export const channelPollKind: HighlightKind = {
  registration: channelPollHighlightRegistration,
  Service: ChannelPollHighlightService,
  startsWithChat: true,
};
