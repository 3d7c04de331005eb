/*
 * Builds one loader per rank, each of which fetches, converts the response to indicators and hands
 * them to the caller's callback. Celebrations and Zelvanes come in one request for all ids, badge
 * drops and promotions in one request per channel. The answers about single channels are shared
 * between the stores of one Apollo client for a short time, until a refresh drops them.
 */
import type { ApolloClient } from '@apollo/client';
import { clock, type ReportError, toServiceTime } from '#app/platform';
import { reportGqlFailure } from '#app/telemetry';
import {
  buildCreatorBadgeDropIndicator,
  buildCreatorPromoIndicator,
  buildStreamEventIndicators,
  buildZelvaneIndicators,
} from './builders';
import type { CommerceIndicator, CommerceIndicators } from './indicator';
import {
  fetchBulkActiveStreamEventCelebrations,
  fetchBulkActiveZelvaneStatuses,
  fetchChannelDropCampaigns,
  fetchCreatorLedPromoStatus,
} from './queries';
import type { Rank } from './ranking';

/** Receives what a response says about these channels; one that `found` lacks has no such indicator. */
type OnLoaded = (ids: string[], found: CommerceIndicators) => void;

/** Loads one kind of indicator. Reports failures and never rejects. */
type Loader = (ids: string[], onLoaded: OnLoaded) => Promise<void>;

type LoadOne = (id: string) => Promise<CommerceIndicator | undefined>;

/** How long a channel's answer serves other stores. Live and Following load moments apart, and share many channels. */
const SHARED_MS = 10_000;
/**
 * Keyed weakly by client, so that clients never see each other's answers and a discarded client
 * can be collected with its answers.
 */
const sharedAnswers = new WeakMap<ApolloClient, Map<string, ReturnType<LoadOne>>>();

/**
 * Keeps the promise and not its result, so a second caller joins a request that is still under
 * way. The key holds the operation too, because one channel has an answer for each.
 */
function shareAnswers(client: ApolloClient, operation: string, load: LoadOne): LoadOne {
  return (id) => {
    const answers = sharedAnswers.get(client) ?? new Map<string, ReturnType<LoadOne>>();
    sharedAnswers.set(client, answers);
    const key = `${operation} ${id}`;
    const known = answers.get(key);
    if (known) return known;
    const answer = load(id);
    answers.set(key, answer);
    // Closes over this map. After a refresh has dropped the map, a late timer deletes from the old
    // one and leaves the new answers alone.
    const forget = () => void answers.delete(key);
    // The sharing time runs from the response, not from the request. A failure is forgotten at
    // once, so that the next call can try again.
    answer.then(() => clock().setTimeout(forget, SHARED_MS), forget);
    return answer;
  };
}

/** Has the next requests answered again, because the viewer refreshes. */
export const forgetSharedAnswers = (client: ApolloClient): void => void sharedAnswers.delete(client);

export function createLoaders(client: ApolloClient, reportError: ReportError): Record<Rank, Loader> {
  const report = (error: unknown, operation: string, additionalInfo: Record<string, unknown>) =>
    reportGqlFailure(reportError, error, { operation, surface: 'feed', additionalInfo });

  const inBulk =
    (operation: string, load: (ids: string[]) => Promise<CommerceIndicators>): Loader =>
    (ids, onLoaded) =>
      load(ids).then(
        (found) => onLoaded(ids, found),
        (error) => report(error, operation, { channelCount: ids.length }),
      );

  const perChannel = (operation: string, loadAnew: LoadOne): Loader => {
    const load = shareAnswers(client, operation, loadAnew);
    return async (ids, onLoaded) => {
      const failures = new Map<string, unknown>();
      // Each channel handles its own failure, so one rejection doesn't cut the wait short, and
      // each answer reaches the caller as soon as it arrives.
      await Promise.all(
        ids.map((id) =>
          load(id).then(
            (indicator) => onLoaded([id], new Map(indicator && [[id, indicator]])),
            (error) => failures.set(id, error),
          ),
        ),
      );
      if (failures.size === 0) return;
      // The first recorded error stands for all, which keeps a broken service to one report per
      // call instead of one per channel.
      const [firstError] = failures.values();
      report(firstError, operation, { failedChannelCount: failures.size, failed: [...failures.keys()] });
    };
  };

  // In the per-channel loaders the clock is read after the await, so the time is that of the
  // response and not of the request.
  return {
    streamEvent: inBulk('BulkActiveStreamEventCelebrations', async (ids) =>
      buildStreamEventIndicators(await fetchBulkActiveStreamEventCelebrations(client, ids)),
    ),
    creatorBadgeDrop: perChannel('CreatorBadgeDropIndicator', async (id) =>
      buildCreatorBadgeDropIndicator(
        await fetchChannelDropCampaigns(client, id),
        toServiceTime(clock().now()),
      ),
    ),
    zelvane: inBulk('BulkAllActiveZelvaneStatuses', async (ids) =>
      buildZelvaneIndicators(await fetchBulkActiveZelvaneStatuses(client, ids)),
    ),
    creatorPromo: perChannel('CreatorLedPromoStatus', async (id) =>
      buildCreatorPromoIndicator(await fetchCreatorLedPromoStatus(client, id), toServiceTime(clock().now())),
    ),
  };
}
