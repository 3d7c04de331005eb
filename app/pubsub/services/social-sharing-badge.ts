export const SSB_FLAG = 'seal-sheep-bear';
/** Dismissed under this key, the badge stays away from every channel. */
export const SOCIAL_SHARING_BADGE_GLOBAL_KEY = 'global_ssb';

export const isSocialSharingBadgeDismissed = (
  dismissed: Readonly<Record<string, boolean>>,
  key: string,
): boolean => Boolean(dismissed[key] || dismissed[SOCIAL_SHARING_BADGE_GLOBAL_KEY]);

export interface SocialSharingBadgeFacts {
  isEnabled: boolean;
  loading: boolean;
  canViewersExport: boolean;
  isPermanentlyDismissed: boolean;
}

export const isSocialSharingBadgeEligible = (facts: SocialSharingBadgeFacts): boolean =>
  facts.isEnabled && !facts.loading && facts.canViewersExport && !facts.isPermanentlyDismissed;
