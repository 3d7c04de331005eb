/*
 * Draws the subscribe buttons in their variants, along with the price notices and promotion
 * properties. Most inputs are fixed samples, while the channel, the layout and the subscription
 * benefit come from the running page. The checkbox writes the page's shared layout, so its effect
 * isn't limited to this section.
 */
import { CheckBox } from '#web/core-ui/forms';
import {
  buildCommercePromotionProperties,
  CommerceCampaignContext,
  CommercePromotionPlacement,
  LegacyMWebSubscribeButton,
  MobileSubscribeButton,
  PriceIncreaseNotice,
  SubscribeButton,
  SupportPanelContainer,
  useHasSubscriptionBenefit,
} from '#web/features/commerce';
import { pageStore, usePageStore } from '#web/platform';
import { type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';

/**
 * Kept outside the component so the context value is the same object on every render and doesn't
 * cause its readers to redraw.
 */
const CAMPAIGN = { giftSubMatch: { sponsorName: 'Fennel Tea' } };

/**
 * Months count from zero in the Date constructor, so 2 is March: the dates are 1 and 14 March 2031
 * in local time.
 */
const INCREASE = {
  priceIncreaseDate: new Date(2031, 2, 1),
  currentPrice: '$5.99',
  updatedPrice: '$6.99',
  updatedPriceDate: new Date(2031, 2, 14),
};

const PROMOTED_OFFER = { promotion: { eligibilityFilters: [{ value: '' }, { value: 'EXPIRING_GIFT' }] } };

/**
 * The last SubscribeButton is wrapped in the campaign context and the one before it isn't, which
 * shows the button with and without the sample gift campaign.
 */
export function SubscribeButtons({ channel: { login } }: { channel: SceneChannel }) {
  // Read whole, because the checkbox stores a new layout object and has to copy the other fields
  // into it.
  const layout = usePageStore((state) => state.layout);
  const hasBenefit = useHasSubscriptionBenefit(login);
  // The login doubles as the display name for all the legacy buttons.
  const legacy = { displayName: login, interactionMedium: 'dev_only_page' };
  return (
    <>
      <Section title="MobileSubscribeButton">
        <Row>
          <MobileSubscribeButton />
          <MobileSubscribeButton isSubscribed />
          <MobileSubscribeButton isSubscribed isGifting />
          <MobileSubscribeButton iconOnly />
          <MobileSubscribeButton overrideText="25% off" variant="primary" />
        </Row>
      </Section>
      <Section title="LegacyMWebSubscribeButton">
        <Row>
          <LegacyMWebSubscribeButton {...legacy} />
          <LegacyMWebSubscribeButton {...legacy} isSubscribed />
          <LegacyMWebSubscribeButton {...legacy} forceGift useExperimentRender={false} />
        </Row>
      </Section>
      <Section title="SubscribeButton">
        <Value name="has a subscription benefit" value={hasBenefit} />
        <CheckBox
          label="The right column is open"
          checked={layout.isRightColumnOpen}
          onChange={({ target }) =>
            pageStore.setState({ layout: { ...layout, isRightColumnOpen: target.checked } })
          }
        />
        <SubscribeButton channelLogin={login} subLocation="dev_only_page" forceIcon />
        <CommerceCampaignContext value={CAMPAIGN}>
          <SubscribeButton channelLogin={login} forceGiftingButton allowPromotionalCallout />
        </CommerceCampaignContext>
        <SupportPanelContainer />
      </Section>
    </>
  );
}

/**
 * The same increase is drawn with an interval of 1 and of 3, so the two texts can be compared. The
 * promotion properties are built for the gift button placement.
 */
export function Notices({ channel }: { channel: SceneChannel }) {
  return (
    <Section title="Notices">
      <PriceIncreaseNotice {...INCREASE} interval={1} />
      <PriceIncreaseNotice {...INCREASE} interval={3} />
      <Value
        name="promotion properties"
        value={buildCommercePromotionProperties(
          CommercePromotionPlacement.GIFT_BUTTON,
          PROMOTED_OFFER,
          channel.id,
        )}
      />
    </Section>
  );
}
