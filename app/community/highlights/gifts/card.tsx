import { useIntl } from 'react-intl';
import { Button, CoreText, defineMessages } from '#app/components';
import { MobileCommerceSource } from '#app/telemetry';
import { useTheatreGift } from '#app/theatre-session';
import { NoticeActions, NoticeCard } from '../notice';
import type { HighlightRendererProps } from '../registry';
import { GiftEmblem, gifterName } from './gift-parts';
import type { CommunityGiftPayload } from './model';

const messages = defineMessages({
  gifted: {
    id: 'GiftHighlight.gifted',
    defaultMessage:
      'Gifted {count, number} {tier, select, 2000 {Tier 2} 3000 {Tier 3} other {Tier 1}} subs to the community!',
  },
  explanation: {
    id: 'GiftHighlight.explanation',
    defaultMessage: 'Gift subs go to viewers of this channel. Say thanks in chat!',
  },
  giftToo: { id: 'GiftHighlight.giftToo', defaultMessage: 'Gift subs too' },
});

export function CommunityGiftHighlightRenderer(card: HighlightRendererProps<CommunityGiftPayload>) {
  const gift = card.highlight.event.payload;
  const intl = useIntl();
  const { canGift, openCommunityGift } = useTheatreGift();
  return (
    <NoticeCard
      card={card}
      picture={<GiftEmblem />}
      title={gifterName(intl, gift)}
      subtitle={intl.formatMessage(messages.gifted, { count: gift.mysteryGiftCount, tier: gift.tier })}
      testID="highlight-community-gift"
    >
      <CoreText color="alt-2">{intl.formatMessage(messages.explanation)}</CoreText>
      {canGift && (
        <NoticeActions>
          <Button size="small" onPress={() => openCommunityGift(MobileCommerceSource.TheatreGift)}>
            {intl.formatMessage(messages.giftToo)}
          </Button>
        </NoticeActions>
      )}
    </NoticeCard>
  );
}
