import type { StoreProductType } from '#app/commerce/core';
import type { Seller } from '../commerce';
import { nimboSeller } from '../nimbo';
import { communityGiftSeller, singleGiftSeller, subscriptionSeller } from '../subscriptions';
import { zibsSeller } from '../zibs';

/** Who sells which product type. A new kind of purchase is a line here. */
export const SELLERS: Partial<Record<StoreProductType, Seller>> = {
  recurringSub: subscriptionSeller,
  communityGift: communityGiftSeller,
  singleGift: singleGiftSeller,
  nimbo: nimboSeller,
  zibs: zibsSeller,
};
