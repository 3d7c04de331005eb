interface Counts {
  viewersCount?: number | null;
  /** The viewers of all channels that stream together. */
  collaborationViewersCount?: number | null;
  costreamDetails?: { role?: string | null; totalViewersCount?: number | null } | null;
}

/** The viewer count that a live card shows. Only a co-stream's organiser shows the combined count. */
export function getDisplayViewerCount({
  viewersCount,
  collaborationViewersCount,
  costreamDetails,
}: Counts): number {
  const total = costreamDetails?.role === 'ORGANIZER' ? costreamDetails.totalViewersCount : null;
  return total ?? collaborationViewersCount ?? viewersCount ?? 0;
}
