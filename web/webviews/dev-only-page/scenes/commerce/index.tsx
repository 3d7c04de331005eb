/*
 * Stacks the commerce sections for the chosen channel. Pricing, Checkout and Upsell take no
 * channel; the others receive it as a prop.
 */
import { WithChannel } from '../../scene';
import { Checkout } from './checkout';
import { Pricing, Purchases } from './purchases';
import { Notices, SubscribeButtons } from './subscriptions';
import { Upsell } from './upsell';

export default function CommerceScene() {
  return (
    <WithChannel>
      {(channel) => (
        <>
          <Purchases channel={channel} />
          <Pricing />
          <Checkout />
          <SubscribeButtons channel={channel} />
          <Notices channel={channel} />
          <Upsell />
        </>
      )}
    </WithChannel>
  );
}
