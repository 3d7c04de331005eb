/*
 * Picks one banner from two sample campaigns, shows it and lets the tester dismiss it.
 * MoneyBanners keeps the stored statuses in state and feeds them to the selection hook; dismissing
 * a banner rereads them, which makes the hook choose again. Two more buttons send upsell tracking
 * events without touching the banner.
 */
import { useEffect, useState } from 'react';
import { getUniqueID } from '#app/platform';
import { Callout, NotificationMessage } from '#web/core-ui/notices';
import {
  type ChosenMoneyBanner,
  type MoneyBannerConfig,
  reconcileMoneyBannerStatuses,
  trackBelowVideoAfterAdUpsell,
  trackDisplayAdAfterAdUpsell,
  trackUpsellImpression,
  useDismissMoneyBanner,
  useMoneyBannerSelection,
} from '#web/features/money-banners';
import { promptSignIn, usePageStore } from '#web/platform';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';

/**
 * Seven days of 86,400,000 ms each, 604,800,000 ms in total.
 */
const WEEK_MS = 7 * 86_400_000;

/**
 * Keyed by campaign ID. Only 'gift-week' sets its own dismissal length; for 'nimbo-trial' the
 * dismiss hook receives undefined.
 */
const BANNERS: Record<string, MoneyBannerConfig> = {
  'nimbo-trial': { title: 'Try Nimbo', message: 'Watch without ads.', isDismissable: true },
  'gift-week': {
    title: 'Gift week',
    message: 'Gifted subs cost less.',
    isDismissable: true,
    dismissOverrideDuration: WEEK_MS,
  },
};
/**
 * Taken from the keys, so a campaign added above is also selected from and has its status read.
 */
const CAMPAIGN_IDS = Object.keys(BANNERS);

/**
 * Serves both the first render and the reread after a dismissal, so both cover the same campaigns.
 */
const readStatuses = () => reconcileMoneyBannerStatuses(CAMPAIGN_IDS);

interface BannerProps {
  banner: ChosenMoneyBanner;
  channelID: string;
  onDismissed(): void;
}

function Banner({ banner, channelID, onDismissed }: BannerProps) {
  const { campaignID, position, title, message, isDismissable, dismissOverrideDuration } = banner;
  const dismiss = useDismissMoneyBanner(campaignID, dismissOverrideDuration);

  // Sends one impression when the banner mounts and another when the channel, campaign or position
  // changes. A plain redraw sends none. Each run gets its own session ID.
  useEffect(() => {
    trackUpsellImpression({
      channel_id: channelID,
      upsell_product: campaignID,
      upsell_session_id: getUniqueID(),
      upsell_slot: position,
      upsell_trigger: 'campaign',
    });
  }, [channelID, campaignID, position]);

  // The order matters: the dismissal has to be made before onDismissed, because the parent rereads
  // the statuses at once and would otherwise pick from the old ones.
  function close(): void {
    dismiss();
    onDismissed();
  }

  return (
    <Callout
      message={<NotificationMessage title={title} description={message} />}
      closeButton={isDismissable ? { 'aria-label': 'Dismiss the banner', onClick: close } : undefined}
    />
  );
}

export function MoneyBanners({ channel }: { channel: SceneChannel }) {
  const isSignedIn = usePageStore((state) => state.currentUser !== null);
  // The function is passed uncalled, so React runs it for the initial state and not on each later
  // render.
  const [stored, setStored] = useState(readStatuses);
  const banner = useMoneyBannerSelection('chat', 'top', CAMPAIGN_IDS, BANNERS, stored);
  return (
    <Section title="Money banners">
      {banner && (
        <Banner banner={banner} channelID={channel.id} onDismissed={() => setStored(readStatuses())} />
      )}
      <Value name="campaign" value={banner?.campaignID ?? 'none'} />
      <Value name="metadata" value={banner?.metaData ? Object.fromEntries(banner.metaData) : null} />
      <Row>
        {!isSignedIn && <Action label="Log in to get banners" run={() => promptSignIn('money_banner')} />}
        <Action
          label="Track an upsell below the video"
          run={() => trackBelowVideoAfterAdUpsell(channel.id, 'nimbo', getUniqueID())}
        />
        <Action
          label="Track an upsell in a display ad"
          run={() => trackDisplayAdAfterAdUpsell(channel.id, 'nimbo', getUniqueID())}
        />
      </Row>
    </Section>
  );
}
