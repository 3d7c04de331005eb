/*
 * Supplies made-up indicators that cover each kind, Zelvane variant and celebration type, and
 * deals them out to channels by position without any request.
 */
import type { CelebrationType, CommerceIndicator, CommerceIndicators } from './indicator';

const zelvane = (level: number, zelvaneType: string, isAllTimeHigh = false): CommerceIndicator => ({
  kind: 'zelvane',
  level,
  zelvaneType,
  isAllTimeHigh,
});

const streamEvent = (celebrationType: CelebrationType, id: string): CommerceIndicator => ({
  kind: 'streamEvent',
  celebrationType,
  id,
});

/**
 * The order matters, because a channel's index picks the entry and the store test checks
 * positions. With 13 entries, index 6 gets the Trovik and index 13 wraps round to the first
 * Zelvane.
 */
const MOCKS = [
  zelvane(5, 'REGULAR', true),
  zelvane(4, 'GOLDEN_PELKO'),
  zelvane(3, 'TREASURE'),
  zelvane(3, 'MYTHIC'),
  zelvane(2, 'COMMUNITY'),
  zelvane(1, 'REGULAR'),
  { kind: 'trovik' },
  { kind: 'creatorPromo', hoursRemaining: 2 },
  streamEvent('CreatorBirthdayStreamEventCelebration', 'mock-birthday'),
  streamEvent('PartnerAnniversaryStreamEventCelebration', 'mock-partner'),
  streamEvent('AffiliateAnniversaryStreamEventCelebration', 'mock-affiliate'),
  streamEvent('FirstStreamAnniversaryStreamEventCelebration', 'mock-first-stream'),
  { kind: 'creatorBadgeDrop', campaignID: 'mock-badge-drop' },
] as const;

/** Gives the channels one kind of tag after another, for the developer tools. */
export const buildMockCommerceIndicators = (channelIds: readonly string[]): CommerceIndicators =>
  new Map(channelIds.map((id, index) => [id, MOCKS[index % MOCKS.length] ?? MOCKS[0]]));
