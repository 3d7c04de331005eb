import { clock, type ViewerId } from '#app/platform';
import {
  type ChannelPollEvent,
  channelPollFromViewablePoll,
  isPollEnded,
  type QueriedPoll,
} from '#app/pubsub';

export interface ChannelPollPayload extends Omit<ChannelPollEvent, 'settings' | 'created'> {
  totalVoters: number;
  /** When the poll ends; absent once no time is left. */
  endsAtMs?: number;
  currentUserID: ViewerId;
  channelID: string;
  channelLogin?: string;
  /** True if the viewer is banned for good; a timeout doesn't count. */
  isChatBanned: boolean;
  isBroadcaster: boolean;
  /** Whether further votes can be bought with channel points. */
  cpVotingEnabled: boolean;
  cpVoteCost: number;
  multichoiceEnabled: boolean;
  /** The viewer's free votes, as of the query. */
  selfVoterVotesBase?: number;
  /** The poll exists only in the app: votes count at once, and nothing is sent. */
  isLocal?: true;
}

export type PollChoice = ChannelPollPayload['choices'][number];
export type PollCounts = Pick<ChannelPollPayload, 'choices' | 'totalVotes'>;
export type PollViewerExtras = Pick<ChannelPollPayload, 'isChatBanned' | 'isBroadcaster' | 'channelLogin'>;

/** What the query knows of a poll and a push message may lack. */
export type PollSettings = Pick<
  ChannelPollPayload,
  | 'cpVotingEnabled'
  | 'cpVoteCost'
  | 'multichoiceEnabled'
  | 'selfVoterVotesBase'
  | 'topCommunityPointsContributor'
>;

export const pollSettingsOf = (payload: ChannelPollPayload): PollSettings => ({
  cpVotingEnabled: payload.cpVotingEnabled,
  cpVoteCost: payload.cpVoteCost,
  multichoiceEnabled: payload.multichoiceEnabled,
  selfVoterVotesBase: payload.selfVoterVotesBase,
  topCommunityPointsContributor: payload.topCommunityPointsContributor,
});

export function channelPollEventToPayload(
  event: ChannelPollEvent,
  currentUserID: ViewerId,
  channelID: string,
  extras: Partial<PollViewerExtras & PollSettings & { totalVoters: number }> = {},
  now = clock().now(),
): ChannelPollPayload {
  const { settings, created: _created, ...poll } = event;
  const remainingMs = poll.remainingDurationMilliseconds;
  return {
    ...poll,
    totalVoters: extras.totalVoters ?? poll.totalVotes,
    ...(remainingMs > 0 && { endsAtMs: now + remainingMs }),
    currentUserID,
    channelID,
    channelLogin: extras.channelLogin,
    isChatBanned: extras.isChatBanned ?? false,
    isBroadcaster: extras.isBroadcaster ?? false,
    selfVoterVotesBase: extras.selfVoterVotesBase,
    cpVotingEnabled: settings?.communityPointsVotes?.isEnabled ?? extras.cpVotingEnabled ?? false,
    cpVoteCost: settings?.communityPointsVotes?.cost ?? extras.cpVoteCost ?? 0,
    multichoiceEnabled: extras.multichoiceEnabled ?? false,
    topCommunityPointsContributor:
      poll.topCommunityPointsContributor ?? extras.topCommunityPointsContributor ?? null,
  };
}

/** Converts the query's poll; null if it isn't viewable. `answeredAtMs` is when its remaining time was true. */
export function viewablePollToPayload(
  poll: QueriedPoll | null | undefined,
  currentUserID: ViewerId,
  channelID: string,
  extras: PollViewerExtras,
  answeredAtMs = clock().now(),
): ChannelPollPayload | null {
  const event = channelPollFromViewablePoll(poll);
  if (!poll || !event) return null;
  const queried = {
    totalVoters: poll.totalVoters,
    multichoiceEnabled: poll.settings?.multichoice?.isEnabled,
    selfVoterVotesBase: poll.self?.voter?.votes?.base,
  };
  return channelPollEventToPayload(event, currentUserID, channelID, { ...extras, ...queried }, answeredAtMs);
}

/**
 * Adds what the query knows to a pushed poll. After a gap that is also its end and the votes that were missed, but an
 * earlier response must lower no count.
 */
export function mergeViewablePollIntoLivePayload(
  live: ChannelPollPayload,
  queried: ChannelPollPayload,
): ChannelPollPayload {
  const { status, remainingDurationMilliseconds, endsAtMs } =
    isPollEnded(queried.status) && !isPollEnded(live.status) ? queried : live;
  return reconcileChannelPollCounts(live, {
    ...queried,
    totalVoters: Math.max(live.totalVoters, queried.totalVoters),
    durationSeconds: live.durationSeconds,
    status,
    remainingDurationMilliseconds,
    endsAtMs,
    topCommunityPointsContributor:
      live.topCommunityPointsContributor ?? queried.topCommunityPointsContributor,
  });
}

export const countOf = ({ choices }: PollCounts, choiceID: string): number =>
  choices.find(({ id }) => id === choiceID)?.totalVotes ?? 0;

/** Keeps every count of `next` at or above that of `previous`. */
export function reconcileChannelPollCounts(
  previous: PollCounts,
  next: ChannelPollPayload,
): ChannelPollPayload {
  const choices = next.choices.map((choice) => ({
    ...choice,
    totalVotes: Math.max(choice.totalVotes, countOf(previous, choice.id)),
  }));
  const sum = choices.reduce((total, { totalVotes }) => total + totalVotes, 0);
  return { ...next, choices, totalVotes: Math.max(next.totalVotes, sum) };
}
