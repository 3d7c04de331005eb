type Maybe<T> = T | null | undefined;

/** What a channel sells, by its subscription products. A withdrawn product is null. */
export function channelSalesOf(
  products: Maybe<readonly Maybe<{ self?: Maybe<{ canGiftInChannel?: Maybe<boolean> }> }>[]>,
) {
  const current = products?.filter((product) => product != null) ?? [];
  return {
    hasSubscriptionProducts: current.length > 0,
    /** The service may say nothing of a signed-out viewer, who can log in and gift. */
    acceptsGift: current.some(({ self }) => self?.canGiftInChannel !== false),
  };
}
