export interface DropClaimRequest {
  rewardGroupID: string;
  dropInstanceID: string;
  hasInGameReward: boolean;
}

export type DropClaimOutcome = 'claimed' | 'account-link-required' | 'failed';

export interface ClaimBatchOptions {
  /** The ids of the groups whose claim is pending. The batch adds and removes its own. */
  inFlight: Set<string>;
  send(request: DropClaimRequest): Promise<DropClaimOutcome>;
  record(claimed: readonly DropClaimRequest[]): void;
  onSuccess(areAllInGame: boolean): void;
  onAccountLinkRequired(): void;
  onFailure(): void;
  refresh(): void;
}

/** Claims reward groups side by side, and reports once all have settled. */
export async function claimBatch(
  all: readonly DropClaimRequest[],
  options: ClaimBatchOptions,
): Promise<void> {
  const { inFlight } = options;
  const requests = all.filter(({ rewardGroupID }) => !inFlight.has(rewardGroupID));
  if (requests.length === 0) return;
  for (const { rewardGroupID } of requests) inFlight.add(rewardGroupID);
  const outcomes = await Promise.all(requests.map((request) => options.send(request).catch(() => 'failed')));
  for (const { rewardGroupID } of requests) inFlight.delete(rewardGroupID);

  const endedAs = (outcome: DropClaimOutcome) => requests.filter((_, index) => outcomes[index] === outcome);
  const isInGame = (request: DropClaimRequest) => request.hasInGameReward;
  const claimed = endedAs('claimed');
  options.record(claimed);
  if (claimed.length > 0) options.onSuccess(claimed.every(isInGame));
  if (endedAs('account-link-required').some(isInGame)) options.onAccountLinkRequired();
  else if (claimed.length === 0 && requests.some(isInGame)) options.onFailure();
  options.refresh();
}
