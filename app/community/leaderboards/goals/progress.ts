/** The share of a target that has been reached, from 0 to 1; 0 for a target of 0 or less. */
export const progressFraction = (current: number, target: number): number =>
  target > 0 ? Math.max(0, Math.min(current / target, 1)) : 0;

export const channelQueryOptions = (channelId: string | undefined, enabled: boolean) =>
  ({
    variables: { channelID: channelId ?? '' },
    skip: !channelId || !enabled,
    fetchPolicy: 'cache-and-network',
  }) as const;
