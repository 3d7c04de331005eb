import type { CheerMinimums, CheerRequest } from '#app/commerce/cheermotes';
import type { CheermoteGroup } from '#app/commerce/quick-cheering';

/** What a viewer who can cheer in the channel has to cheer with. */
export interface QuickCheerOffer {
  groups: readonly [CheermoteGroup, ...CheermoteGroup[]];
  minimums: CheerMinimums;
  minZibsForChannel: number;
  zibsBalance: number;
}

export interface CheerSender {
  /** Resolves with whether the cheer was sent. */
  sendCheer(request: CheerRequest): Promise<boolean>;
  sending: boolean;
  /** Whether this cheer has been sent before and may have been charged. */
  isRetry(request: CheerRequest): boolean;
}
