import { createViewerKeyedMap, useKeyedValue } from '../../../kernel';
import type { ChannelPollPayload } from './payload';

/** The latest figures of each poll, by its id. Votes arrive by the second, so only what shows them follows them. */
const livePolls = createViewerKeyedMap<ChannelPollPayload>();

export const publishPoll = (poll: ChannelPollPayload): void => livePolls.set(poll.pollID, poll);
export const forgetPoll = (pollID: string): void => livePolls.set(pollID, undefined);

export const useLivePoll = (pollID: string): ChannelPollPayload | undefined =>
  useKeyedValue(livePolls, pollID);
