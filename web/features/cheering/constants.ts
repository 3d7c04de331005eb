import type { ValueOf } from '#web/core-ui/theme';

export const LAST_CHEERMOTE_PREFIX_KEY = 'last-selected-cheermote-prefix';

/** The account under which anonymous cheers appear. */
export const ANONYMOUS_CHEERER = {
  id: '407665396',
  login: 'ananonymouscheerer',
  displayName: 'AnAnonymousCheerer',
} as const;

export const ZibsBalanceMessageType = {
  BalanceUpdate: 'balance_update',
  FirstZibsPurchase: 'first_zibs_purchase',
} as const;
export type ZibsBalanceMessageType = ValueOf<typeof ZibsBalanceMessageType>;
