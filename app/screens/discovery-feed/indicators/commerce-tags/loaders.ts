import type { ApolloClient } from '@apollo/client';
import { clock, type ReportError } from '#app/platform';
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

  const perChannel =
    (operation: string, load: (id: string) => Promise<CommerceIndicator | undefined>): Loader =>
    async (ids, onLoaded) => {
      const failures = new Map<string, unknown>();
      await Promise.all(
        ids.map((id) =>
          load(id).then(
            (indicator) => onLoaded([id], new Map(indicator && [[id, indicator]])),
            (error) => failures.set(id, error),
          ),
        ),
      );
      if (failures.size === 0) return;
      const [firstError] = failures.values();
      report(firstError, operation, { failedChannelCount: failures.size, failed: [...failures.keys()] });
    };

  return {
    streamEvent: inBulk('BulkActiveStreamEventCelebrations', async (ids) =>
      buildStreamEventIndicators(await fetchBulkActiveStreamEventCelebrations(client, ids)),
    ),
    creatorBadgeDrop: perChannel('CreatorBadgeDropIndicator', async (id) =>
      buildCreatorBadgeDropIndicator(await fetchChannelDropCampaigns(client, id), clock().now()),
    ),
    zelvane: inBulk('BulkAllActiveZelvaneStatuses', async (ids) =>
      buildZelvaneIndicators(await fetchBulkActiveZelvaneStatuses(client, ids)),
    ),
    creatorPromo: perChannel('CreatorLedPromoStatus', async (id) =>
      buildCreatorPromoIndicator(await fetchCreatorLedPromoStatus(client, id), clock().now()),
    ),
  };
}
