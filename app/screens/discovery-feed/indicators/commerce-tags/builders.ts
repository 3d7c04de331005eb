/*
 * Turns query results into the indicators that channels can show. Two builders return a map by
 * channel, in which a later entry for the same id replaces an earlier one. The other two describe
 * a single channel and return undefined when there is nothing to show. The current time is passed
 * in, so the same input gives the same result.
 */
import { TROVIK_ZELVANE_TYPE } from '#app/pubsub';
import { CELEBRATION_TYPES, type CommerceIndicator, type CommerceIndicators } from './indicator';
import type { CelebratingUsers, DropCampaigns, PromoActivation, ZelvaneStatuses } from './queries';

const HOUR_MS = 3_600_000;

/** Collects the celebrations by channel, without those of an unknown type, which have neither text nor icon. */
export function buildStreamEventIndicators(users: CelebratingUsers): CommerceIndicators {
  const indicators = new Map<string, CommerceIndicator>();
  for (const user of users) {
    const celebration = user?.channel?.activeStreamEventCelebration;
    // Looking the name up in the known list also narrows its type. A missing celebration finds
    // nothing and is skipped.
    const celebrationType = CELEBRATION_TYPES.find((type) => type === celebration?.__typename);
    if (user && celebration && celebrationType) {
      indicators.set(user.id, { kind: 'streamEvent', celebrationType, id: celebration.id });
    }
  }
  return indicators;
}

export function buildCreatorBadgeDropIndicator(
  campaigns: DropCampaigns,
  nowMs: number,
): CommerceIndicator | undefined {
  // The first running campaign in the list wins. The start counts as running and the end doesn't.
  // A date that can't be parsed becomes NaN, fails the comparison and rules the campaign out.
  const running = campaigns.find(
    ({ status, startAt, endAt }) =>
      status === 'ACTIVE' && Date.parse(startAt) <= nowMs && nowMs < Date.parse(endAt),
  );
  return running && { kind: 'creatorBadgeDrop', campaignID: running.id };
}

export function buildZelvaneIndicators(statuses: ZelvaneStatuses): CommerceIndicators {
  const indicators = new Map<string, CommerceIndicator>();
  for (const { channel, level, zelvaneType, isAllTimeHighTrain } of statuses) {
    if (!channel) continue;
    // A `trovik` tag carries no level or type, since its kind alone decides how it looks.
    indicators.set(
      channel.id,
      zelvaneType === TROVIK_ZELVANE_TYPE
        ? { kind: 'trovik' }
        : { kind: 'zelvane', level, zelvaneType, isAllTimeHigh: isAllTimeHighTrain },
    );
  }
  return indicators;
}

/** Describes a channel's promotion. Its hours are rounded up, so that a running one never reads "0h". */
export function buildCreatorPromoIndicator(
  activation: PromoActivation,
  nowMs: number,
): CommerceIndicator | undefined {
  if (!activation) return undefined;
  // With 90 minutes left this gives 2, and with one minute left 1. At the end it gives 0, and no
  // tag is returned.
  const hoursRemaining = Math.ceil((Date.parse(activation.endsAt) - nowMs) / HOUR_MS);
  return hoursRemaining > 0 ? { kind: 'creatorPromo', hoursRemaining } : undefined;
}
