export const MAX_VISIBLE_COSTREAMERS = 5;
export const MAX_OVERFLOW_AVATARS = 4;

export interface CostreamUser {
  id: string;
  login?: string | null;
  displayName?: string | null;
  profileImageURL?: string | null;
  stream?: { viewersCount?: number | null } | null;
}

/** A stream's co-stream details as the service sends them. */
export interface RawCostreamDetails {
  organizer?: CostreamUser | null;
  role?: string | null;
  costreamersCount?: number | null;
  totalViewersCount?: number | null;
  topCostreamers?: readonly (CostreamUser | null)[] | null;
}

export interface CostreamDetails {
  organizer: CostreamUser;
  role: string;
  /** The number of co-streamers, including the organiser. */
  costreamersCount: number;
  totalViewersCount: number;
  topCostreamers: readonly CostreamUser[];
}

export interface CostreamersLayout {
  visibleCostreamers: readonly CostreamUser[];
  overflowAvatars: readonly CostreamUser[];
  /** The co-streamers without a row of their own. */
  remainingCount: number;
  showOverflow: boolean;
}

/** Fills in defaults. Null without an organiser or a role. */
export function normalizeCostreamingDiscoveryDetails(
  details: RawCostreamDetails | null | undefined,
): CostreamDetails | null {
  if (!details?.organizer || !details.role) return null;
  return {
    organizer: details.organizer,
    role: details.role,
    costreamersCount: details.costreamersCount ?? 0,
    totalViewersCount: details.totalViewersCount ?? 0,
    topCostreamers: (details.topCostreamers ?? []).flatMap((user) => user ?? []),
  };
}

export function computeCostreamersLayout({
  topCostreamers,
  costreamersCount,
}: Pick<CostreamDetails, 'topCostreamers' | 'costreamersCount'>): CostreamersLayout {
  const visibleCostreamers = topCostreamers.slice(0, MAX_VISIBLE_COSTREAMERS);
  const rest = topCostreamers.slice(MAX_VISIBLE_COSTREAMERS);
  const remainingCount = Math.max(0, costreamersCount - 1 - visibleCostreamers.length);
  return {
    visibleCostreamers,
    overflowAvatars: rest.slice(0, MAX_OVERFLOW_AVATARS),
    remainingCount,
    showOverflow: remainingCount > 0 && rest.length > 0,
  };
}
