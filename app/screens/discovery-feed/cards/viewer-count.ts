interface Counts {
  viewersCount?: number | null;
  /** Of all the channels that stream together. */
  collaborationViewersCount?: number | null;
  costreamDetails?: { role?: string | null; totalViewersCount?: number | null } | null;
}

/** Which of its counts a live card shows. Only who organises a co-stream has the viewers of all. */
export function getDisplayViewerCount({
  viewersCount,
  collaborationViewersCount,
  costreamDetails,
}: Counts): number {
  const total = costreamDetails?.role === 'ORGANIZER' ? costreamDetails.totalViewersCount : null;
  return total ?? collaborationViewersCount ?? viewersCount ?? 0;
}
