/*
 * Supplies the title and the product buttons for a channel's support content. The content's `view`
 * selects the title's wording and is also the intent handed to the checkout, so a gift view leads
 * to a gift checkout.
 */
import { Button } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { showSubscriptionCheckout } from './intents';
import { PriceIncreaseNotice } from './price-increase-notice';
import type { SupportContent } from './support-store';

const OWNER = { _: 'SupportPanel' };

/**
 * Any view other than 'gift' and 'manage' gets the subscribe title.
 */
export function supportTitle({ view, displayName }: SupportContent): string {
  if (view === 'gift') return formatMessage('Gift a sub to {displayName}', { displayName }, OWNER);
  if (view === 'manage') return formatMessage('Your subscription to {displayName}', { displayName }, OWNER);
  return formatMessage('Subscribe to {displayName}', { displayName }, OWNER);
}

/** A channel's tiers, each leading to its checkout. */
export function ProductList({ view, products }: SupportContent) {
  // Tiers are stored in thousands, so '3000' reads "Tier 3"; a product without a tier shows its
  // name. The checkout address needs the name, so a product without one is disabled.
  return (
    <LayoutBox display="flex" flexDirection="column" gap={1}>
      {products.map(({ id, name, tier, priceIncrease }) => (
        <LayoutBox key={id} display="flex" flexDirection="column" gap={0.5}>
          <Button
            variant="secondary"
            size="large"
            fullWidth
            disabled={!name}
            onClick={() => name && showSubscriptionCheckout({ productName: name }, view)}
          >
            {tier ? formatMessage('Tier {tier}', { tier: Number(tier) / 1000 }, OWNER) : name}
          </Button>
          {priceIncrease && <PriceIncreaseNotice {...priceIncrease} />}
        </LayoutBox>
      ))}
    </LayoutBox>
  );
}
