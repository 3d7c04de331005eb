/*
 * Sums up how the tags of a channel competed and sends the result as an analytics event.
 * `observeCommerceIndicatorReport` reduces the ranking report to an outcome, which the caller adds
 * to the channel's tracking details and passes to `trackCommerceIndicatorImpression`. Only
 * eligible entries count as candidates, while the ranking is described from the whole report.
 */
import type { AnalyticsClient, AnalyticsProperties } from '#app/platform';
import { ZELVANE_ANALYTICS_TYPES } from './indicator';
import type { CommerceIndicatorReport, CommerceIndicatorReportEntry } from './ranking';

/** The analytics types that share one rank. */
const ZELVANE_RANK_KINDS = new Set([...Object.values(ZELVANE_ANALYTICS_TYPES), 'shared_zelvane', 'trovik']);

/** How the competition for a channel's tag ended. */
interface CommerceIndicatorOutcome {
  surface: string;
  /**
   * Null when candidates existed but none was shown; all of them are then in `suppressed`.
   */
  shown: CommerceIndicatorReportEntry | null;
  suppressed: CommerceIndicatorReportEntry[];
  /**
   * Includes the shown entry: one shown and two held back make 3.
   */
  candidateCount: number;
  rankingVersion: string;
}

/**
 * Names the order of the ranks, also for kinds that weren't eligible. Kinds that share a rank get
 * one name, so a report that starts with `trovik` reads `zelvane>` and so on, the same as for any
 * other Zelvane type.
 */
const describeCommerceIndicatorRanking = (report: CommerceIndicatorReport): string =>
  report.map(({ kind }) => (ZELVANE_RANK_KINDS.has(kind) ? 'zelvane' : kind)).join('>');

export function observeCommerceIndicatorReport(
  report: CommerceIndicatorReport,
  surface: string,
): CommerceIndicatorOutcome {
  const eligible = report.filter((entry) => entry.eligible);
  // Searched among the eligible entries only, so an entry marked as shown but not eligible is
  // ignored.
  const shown = eligible.find((entry) => entry.shown) ?? null;
  return {
    surface,
    shown,
    suppressed: eligible.filter((entry) => entry !== shown),
    candidateCount: eligible.length,
    rankingVersion: describeCommerceIndicatorRanking(report),
  };
}

/**
 * The suppressed kinds are sent as one JSON string, in ranking order, and are `[]` when the shown
 * tag had no rival.
 */
const buildCommerceIndicatorImpressionProps = (outcome: CommerceIndicatorOutcome): AnalyticsProperties => ({
  commerce_indicator_candidate_count: outcome.candidateCount,
  commerce_indicator_ranking_version: outcome.rankingVersion,
  commerce_indicator_surface: outcome.surface,
  commerce_indicator_type: outcome.shown?.kind ?? null,
  commerce_indicators_suppressed: JSON.stringify(outcome.suppressed.map(({ kind }) => kind)),
  commerce_indicators_unsupported: '[]',
});

interface CommerceIndicatorImpression {
  channelID: string;
  itemTrackingId: string;
  modelTrackingId: string | null;
  section: string;
  screenName: string;
  outcome: CommerceIndicatorOutcome;
}

/** Tracks a channel's tag. Also sent when no tag shows, so that the control arm names what it held back. */
export function trackCommerceIndicatorImpression(
  track: AnalyticsClient['track'],
  { channelID, itemTrackingId, modelTrackingId, section, screenName, outcome }: CommerceIndicatorImpression,
): void {
  // A channel without candidates has nothing to report. One whose candidates were all held back
  // passes this check and is sent with a null type.
  if (outcome.candidateCount === 0) return;
  track('commerce_indicator_impression', {
    channel_id: channelID,
    item_tracking_id: itemTrackingId,
    model_tracking_id: modelTrackingId,
    section,
    screen_name: screenName,
    ...buildCommerceIndicatorImpressionProps(outcome),
  });
}
