import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { Button, CoreImage, CoreLink, CoreText, defineMessages } from '#app/components';
import { openLegalLink, useUses24HourClock } from '#app/host';
import { endpoints } from '#app/platform';
import { DEFAULT_LEGAL_URL } from '#app/pubsub';
import { useViewerStorage } from '#app/storage';
import { MobileCommerceSource } from '#app/telemetry';
import { useTheatreGift, useTheatreSubscribe, useVisitImpression } from '#app/theatre-session';
import { NoticeActions, NoticeCard } from '../notice';
import type { HighlightRendererProps } from '../registry';
import {
  isSubscriptionCampaign,
  PROMOTION_DISMISSAL_KEY,
  type PromotionPayload,
  promotionHighlightID,
} from './model';
import { promotionActionLabel, promotionSubtitle, promotionTitle } from './texts';

const MASCOT_PATH = '/dravenne-static-assets/subscription-mascot.png';

const messages = defineMessages({
  explanation: {
    id: 'PromotionHighlight.explanation',
    defaultMessage: 'Support this channel for less, for a limited time. <terms>Terms apply.</terms>',
  },
  neverAgain: { id: 'PromotionHighlight.neverAgain', defaultMessage: "Don''t show again" },
});

export function PromotionHighlightRenderer(card: HighlightRendererProps<PromotionPayload>) {
  const { campaign, channelID } = card.highlight.event.payload;
  const { campaignType } = campaign;
  const intl = useIntl();
  const hourCycle = useUses24HourClock() ? 'h23' : 'h12';
  const dismissals = useViewerStorage(PROMOTION_DISMISSAL_KEY);
  const { openSubscribePanel } = useTheatreSubscribe();
  const { openCommunityGift } = useTheatreGift();
  const openOffer = () =>
    isSubscriptionCampaign(campaign)
      ? openSubscribePanel()
      : openCommunityGift(MobileCommerceSource.TheatreGift);

  const openTerms = () => openLegalLink(DEFAULT_LEGAL_URL[campaignType], promotionTitle(intl, campaign));

  useVisitImpression('commerce_promotion_banner_impression', promotionHighlightID(campaign), {
    commerce_promotion_placement: 'mobile_chat_highlight',
    commerce_promotion_name: campaignType,
    channel_id: channelID,
  });

  return (
    <NoticeCard
      card={card}
      picture={<CoreImage src={endpoints().staticAssets + MASCOT_PATH} alt="" style={styles.mascot} />}
      title={promotionTitle(intl, campaign)}
      subtitle={promotionSubtitle(intl, campaign, hourCycle)}
      showsCountdown={false}
      testID="highlight-promotion"
    >
      <CoreText color="alt-2">
        {intl.formatMessage(messages.explanation, {
          terms: (text) => <CoreLink onPress={openTerms}>{text.join('')}</CoreLink>,
        })}
      </CoreText>
      <NoticeActions>
        <Button size="small" onPress={openOffer} testID="highlight-promotion-action">
          {promotionActionLabel(intl, campaign)}
        </Button>
        <Button
          size="small"
          variant="secondary"
          onPress={() =>
            dismissals.changeValue((before) => ({ ...before, [promotionHighlightID(campaign)]: true }))
          }
          testID="highlight-promotion-never-again"
        >
          {intl.formatMessage(messages.neverAgain)}
        </Button>
      </NoticeActions>
    </NoticeCard>
  );
}

const styles = StyleSheet.create({ mascot: { width: 24, height: 24, flexShrink: 0 } });
