import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { type TierNumber, tierStringFromNumber } from '#app/commerce/subscriptions/tiers';
import { Button, CoreText, defineMessages, IconStar, Layout } from '#app/components';
import { useChannel, useChatHandle, useTheatreSubscribe } from '#app/theatre-session';
import { GifBrandBanner } from './brand';

const messages = defineMessages({
  introTitle: { id: 'GifCards.introTitle', defaultMessage: 'Say it with a GIF' },
  introText: {
    id: 'GifCards.introText',
    defaultMessage: 'Your subscription lets you send GIFs in this chat. They’re next to your emotes.',
  },
  browse: { id: 'GifCards.browse', defaultMessage: 'Browse GIFs' },
  notNow: { id: 'GifCards.notNow', defaultMessage: 'Not now' },
  offerTitle: { id: 'GifCards.offerTitle', defaultMessage: 'Unlock GIFs in chat' },
  offerText: {
    id: 'GifCards.offerText',
    defaultMessage: 'GIFs come with a Tier {tier} subscription to {channel}.',
  },
  subscribe: { id: 'GifCards.subscribe', defaultMessage: 'Get Tier {tier}' },
  disclosureTitle: { id: 'GifCards.disclosureTitle', defaultMessage: 'Before you send' },
  disclosureText: {
    id: 'GifCards.disclosureText',
    defaultMessage:
      'GIFs are made by others and come from an outside provider. The chat’s rules apply to those you send.',
  },
  accept: { id: 'GifCards.accept', defaultMessage: 'Agree and send' },
  cancel: { id: 'GifCards.cancel', defaultMessage: 'Cancel' },
});

interface CardProps {
  banner?: 'hero' | 'compact';
  title: string;
  text: string;
  /** The buttons. */
  children: ReactNode;
  testID: string;
}

const Card = ({ banner, title, text, children, testID }: CardProps) => (
  <Layout
    width="100%"
    maxWidth={420}
    alignSelf="center"
    background="backgroundFloat"
    borderRadius="extraLarge"
    overflow="hidden"
    testID={testID}
  >
    {banner && <GifBrandBanner variant={banner} />}
    <Layout padding="s0150" gap="s0050">
      <CoreText bold accessibilityRole="header">
        {title}
      </CoreText>
      <CoreText color="alt-2">{text}</CoreText>
      <Layout flexDirection="row" flexWrap="wrap" justifyContent="flex-end" gap="s0100" marginTop="s0050">
        {children}
      </Layout>
    </Layout>
  </Layout>
);

/** Introduces GIFs to a viewer who has them. */
export function GifPickerFtueCallout({
  onBrowseGifs,
  onDismiss,
}: {
  onBrowseGifs(): void;
  onDismiss(): void;
}) {
  const { formatMessage } = useIntl();
  return (
    <Card
      banner="hero"
      title={formatMessage(messages.introTitle)}
      text={formatMessage(messages.introText)}
      testID="gif-picker-ftue"
    >
      <Button variant="secondary" onPress={onDismiss} testID="gif-picker-ftue-dismiss">
        {formatMessage(messages.notNow)}
      </Button>
      <Button onPress={onBrowseGifs} testID="gif-picker-ftue-browse">
        {formatMessage(messages.browse)}
      </Button>
    </Card>
  );
}

/** Offers the cheapest tier that carries GIFs. */
export function GifPickerUpsellBanner({ tier }: { tier: TierNumber }) {
  const { formatMessage } = useIntl();
  const channel = useChannel().displayName;
  const chat = useChatHandle();
  const { openSubscribePanelAtTier } = useTheatreSubscribe();
  function subscribe(): void {
    const code = tierStringFromNumber(tier);
    chat.closeTray();
    if (code) openSubscribePanelAtTier(code);
  }
  return (
    <Card
      banner="compact"
      title={formatMessage(messages.offerTitle)}
      text={formatMessage(messages.offerText, { tier, channel })}
      testID="gif-picker-upsell"
    >
      <Button icon={IconStar} onPress={subscribe} testID="gif-picker-upsell-subscribe">
        {formatMessage(messages.subscribe, { tier })}
      </Button>
    </Card>
  );
}

export function GifUgcDisclosureCard({ onAccept, onCancel }: { onAccept(): void; onCancel(): void }) {
  const { formatMessage } = useIntl();
  return (
    <Card
      title={formatMessage(messages.disclosureTitle)}
      text={formatMessage(messages.disclosureText)}
      testID="gif-disclosure"
    >
      <Button variant="secondary" onPress={onCancel} testID="gif-disclosure-cancel">
        {formatMessage(messages.cancel)}
      </Button>
      <Button onPress={onAccept} testID="gif-disclosure-accept">
        {formatMessage(messages.accept)}
      </Button>
    </Card>
  );
}
