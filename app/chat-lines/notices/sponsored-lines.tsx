import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { CoreText, defineMessages, IconGift } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { InlineText } from '../parts/elements';
import { isolated, Sentence, strong } from '../parts/sentence';
import { EventLineGroup, eventLineAccessibilityProps, plainChunks } from '../shells/event-line-group';
import { SystemLine } from '../shells/system-line';
import { chatterOf, EventSentenceLine } from './event-sentence';

const messages = defineMessages({
  summary: {
    id: 'SponsoredLine.summary',
    defaultMessage:
      "{giftSubMatchQuantity, plural, one {<strong>{advertiserName}</strong> is sponsoring # Tier {tierNumber} sub to {channel}''s community!} other {<strong>{advertiserName}</strong> is sponsoring # Tier {tierNumber} subs to {channel}''s community!}}",
  },
  individual: {
    id: 'SponsoredLine.individual',
    defaultMessage:
      '<strong>{advertiserName}</strong> sponsored a Tier {tierNumber} sub to <recipient>{recipientDisplayName}</recipient>!',
  },
  sub: {
    id: 'SponsoredLine.sub',
    defaultMessage: '<strong>{advertiser}</strong> sponsored a sub to <chatter>{name}</chatter>!',
  },
  mysteryGift: {
    id: 'SponsoredLine.mysteryGift',
    defaultMessage:
      '<chatter>{name}</chatter> is gifting {count, plural, one {# sub} other {# subs}} to the community, courtesy of <strong>{advertiser}</strong>!',
  },
  match: {
    id: 'SponsoredLine.match',
    defaultMessage:
      "<strong>{advertiser}</strong> is matching <chatter>{name}</chatter>''s gift with {count, plural, one {# more sub} other {# more subs}}!",
  },
  rewardGift: {
    id: 'SponsoredLine.rewardGift',
    defaultMessage:
      '<chatter>{name}</chatter> unlocked {rewards, plural, one {# reward} other {# rewards}} for {viewers, plural, one {# other viewer} other {# other viewers}}!',
  },
});

const icon = <IconGift size={16} fillColor="textAlt2" />;

type MatchEvent = LineOf<'giftsubbonusmatch'>;

export function SummaryBody({ event }: { event: MatchEvent }) {
  const intl = useIntl();
  const { advertiserName, tierNumber, giftSubMatchQuantity, channelDisplayName: channel } = event;
  const values = { advertiserName, tierNumber, giftSubMatchQuantity, channel };
  const spoken = plainChunks(intl.formatMessage(messages.summary, { ...values, strong: plainChunks }));
  return (
    <EventLineGroup {...eventLineAccessibilityProps(intl, { parts: [spoken] })}>
      <CoreText color="alt-2">
        <Sentence>{intl.formatMessage(messages.summary, { ...values, strong })}</Sentence>
      </CoreText>
    </EventLineGroup>
  );
}

export interface IndividualBodyProps {
  event: MatchEvent;
  onPressUsername?: (login: string) => void;
}

export function IndividualBody({ event, onPressUsername }: IndividualBodyProps) {
  const intl = useIntl();
  const { advertiserName, tierNumber, recipientDisplayName, recipientLogin } = event;
  const values = { advertiserName, tierNumber, recipientDisplayName };
  const open = onPressUsername && (() => onPressUsername(recipientLogin));
  const recipient = (chunks: ReactNode) => (
    <InlineText onPress={open} testID="chat-giftsubbonusmatch-recipient-tap">
      <CoreText color="link">{isolated(chunks)}</CoreText>
    </InlineText>
  );
  const spoken = plainChunks(
    intl.formatMessage(messages.individual, { ...values, strong: plainChunks, recipient: plainChunks }),
  );
  return (
    <EventLineGroup {...eventLineAccessibilityProps(intl, { parts: [spoken], onOpenViewerCard: open })}>
      <CoreText color="alt-2">
        <Sentence>{intl.formatMessage(messages.individual, { ...values, strong, recipient })}</Sentence>
      </CoreText>
    </EventLineGroup>
  );
}

/** Subscriptions that an advertiser gives, to one viewer or to the community. */
export const GiftSubBonusMatchLine = ({ event, onPressUsername }: IndividualBodyProps) => (
  <SystemLine
    accentColor={event.advertiserHexColor}
    icon={<IconGift size={16} fillColor="textAlt2" testID="chat-giftsubbonusmatch-icon" />}
    testID="chat-giftsubbonusmatch-line"
  >
    {event.variant === 'summary' ? (
      <SummaryBody event={event} />
    ) : (
      <IndividualBody event={event} onPressUsername={onPressUsername} />
    )}
  </SystemLine>
);

export const sponsoredLines = {
  giftsubbonusmatch: (event, { onPressUsername }) => (
    <GiftSubBonusMatchLine
      event={event}
      onPressUsername={onPressUsername && ((login) => onPressUsername(login, event.id, ''))}
    />
  ),
  subsidizedsub: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.sub}
      values={{ advertiser: event.advertiserName, name: event.displayName }}
      people={chatterOf(event)}
      accentColor={event.advertiserHexColor}
      icon={icon}
    />
  ),
  subsidizedsubmysterygift: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.mysteryGift}
      values={{ advertiser: event.advertiserName, name: event.displayName, count: event.massGiftCount }}
      people={chatterOf(event)}
      accentColor={event.advertiserHexColor}
      icon={icon}
    />
  ),
  giftsubbasematch: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.match}
      values={{
        advertiser: event.advertiserName,
        name: event.displayName,
        count: event.giftSubMatchQuantity,
      }}
      people={chatterOf(event)}
      accentColor={event.advertiserHexColor}
      icon={icon}
    />
  ),
  rewardgift: (event, surface) => (
    <EventSentenceLine
      event={event}
      surface={surface}
      text={messages.rewardGift}
      values={{ name: event.displayName, rewards: event.totalRewardCount, viewers: event.selectedCount }}
      people={chatterOf(event)}
      icon={icon}
    />
  ),
} satisfies LineRenderers;
