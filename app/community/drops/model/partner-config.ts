/*
 * Reads the partner campaigns' settings from a JSON flag and answers which campaigns belong to
 * them and who sees the collection. Each getter goes through `getDvdDropCampaignsConfig`, which
 * checks the value field by field, so a missing or malformed flag leads to defaults instead of an
 * error.
 */
import type { PlatformFlags } from '#app/platform';

export const DVD_DROP_CAMPAIGNS_FLAG = 'pemmaro_drops_dvd_campaigns';

const PARTNER_NIGHTS_OUT_CAMPAIGN_IDS = [
  'f4f38331-8e23-49c8-ae88-48f690c8528e',
  '26547ffd-3b53-474c-b9ba-766fe4dfca83',
] as const;
export const PARTNER_EVOLUTION_CAMPAIGN_ID = '3e7f0c98-893c-47a7-9044-1c61173b8f94';

export interface DvdDropCampaignsConfig {
  /** The partner's campaigns. The first three are the first-partner campaigns. */
  campaigns: readonly string[];
  enabled: boolean;
  /** The ids of the users who see the collection while it isn't enabled. */
  testUsers: readonly string[];
  evolutionCampaign?: string;
  nightsOutCampaigns?: readonly [string, string];
}

export type PartnerFlags = Pick<PlatformFlags, 'getJSON'> | null | undefined;

const DEFAULT_CONFIG: DvdDropCampaignsConfig = { campaigns: [], enabled: false, testUsers: [] };

/**
 * One item that isn't a string discards the whole list, not just that item.
 */
const stringsOf = (value: unknown): string[] =>
  Array.isArray(value) && value.every((item) => typeof item === 'string') ? value : [];

export function getDvdDropCampaignsConfig(flags: PartnerFlags): DvdDropCampaignsConfig {
  const value: unknown = flags?.getJSON(DVD_DROP_CAMPAIGNS_FLAG, DEFAULT_CONFIG);
  if (typeof value !== 'object' || value === null) return DEFAULT_CONFIG;
  const { campaigns, enabled, testUsers, evolutionCampaign, nightsOutCampaigns } = value as Record<
    string,
    unknown
  >;
  const nightsOut = stringsOf(nightsOutCampaigns);
  // Only a literal `true` enables the collection; the string "true" doesn't. The two optional
  // fields are left out when unusable, so that the getters below fall back to the built-in ids.
  return {
    campaigns: stringsOf(campaigns),
    enabled: enabled === true,
    testUsers: stringsOf(testUsers),
    ...(typeof evolutionCampaign === 'string' && evolutionCampaign !== '' && { evolutionCampaign }),
    ...(nightsOut.length === 2 && { nightsOutCampaigns: nightsOut as [string, string] }),
  };
}

export const getPartnerCampaignIDs = (flags: PartnerFlags): readonly string[] =>
  getDvdDropCampaignsConfig(flags).campaigns;

export function getPartnerNightsOutCampaignIDs(flags: PartnerFlags): readonly [string, string] {
  const pair = getDvdDropCampaignsConfig(flags).nightsOutCampaigns;
  // The ids are replaced as a pair: if either is empty, both built-in ones are used.
  return pair?.every(Boolean) ? pair : PARTNER_NIGHTS_OUT_CAMPAIGN_IDS;
}

/**
 * `??` is enough here, as the config leaves out an empty id.
 */
export const getPartnerEvolutionCampaignID = (flags: PartnerFlags): string =>
  getDvdDropCampaignsConfig(flags).evolutionCampaign ?? PARTNER_EVOLUTION_CAMPAIGN_ID;

export const isPartnerCampaign = (campaignId: string, flags: PartnerFlags): boolean =>
  getPartnerCampaignIDs(flags).includes(campaignId);

export function isPartnerBadgeCollectionEnabled(
  flags: PartnerFlags,
  userId: string | null | undefined,
): boolean {
  const { enabled, testUsers } = getDvdDropCampaignsConfig(flags);
  // A missing or empty user id matches no test user, even if the list holds an empty string.
  return enabled || (!!userId && testUsers.includes(userId));
}
