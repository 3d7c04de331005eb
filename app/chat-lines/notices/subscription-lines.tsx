import { type MessageDescriptor, useIntl } from 'react-intl';
import type { ChatAuthor, ChatGoalInfo } from '#app/chat';
import { defineMessages, formatMonthName, IconGift } from '#app/components';
import type { LineOf, LineRenderers, LineSurface } from '../line-renderers';
import { planTierLabel, senderCountTail } from '../shells/plans';
import { CreatorGoalLine } from './creator-goal-line';
import { chatterOf, EventSentenceLine, type EventSentenceLineProps } from './event-sentence';
import { SubNoticeBaseIcon, SubNoticeIcon } from './sub-notice-icon';

const messages = defineMessages({
  subscribed: {
    id: 'SubLine.subscribed',
    defaultMessage:
      '<chatter>{name}</chatter> just subscribed {isAurix, select, true {with Aurix} other {at {tier}}}{months, plural, one {} other { for # months}}!',
  },
  resubscribed: {
    id: 'SubLine.resubscribed',
    defaultMessage:
      '<chatter>{name}</chatter> has been {isAurix, select, true {an Aurix} other {a {tier}}} subscriber for {months, plural, one {# month} other {# months}}{streak, plural, =0 {} one {} other {, # in a row}}!',
  },
  resubscribedByGift: {
    id: 'SubLine.resubscribedByGift',
    defaultMessage:
      '<chatter>{name}</chatter> has been a subscriber for {months, plural, one {# month} other {# months}}, thanks to <strong>{gifter}</strong>!',
  },
  gifted: {
    id: 'SubLine.gifted',
    defaultMessage:
      '{isAnonymous, select, true {An anonymous gifter} other {<chatter>{name}</chatter>}} gifted {months, plural, one {a {tier} sub} other {# months at {tier}}} to <recipient>{recipientName}</recipient>!',
  },
  giftedToCommunity: {
    id: 'SubLine.giftedToCommunity',
    defaultMessage:
      '{isAnonymous, select, true {An anonymous gifter} other {<chatter>{name}</chatter>}} is gifting {count, plural, one {# {tier} sub} other {# {tier} subs}} to the community!',
  },
  keptGift: {
    id: 'SubLine.keptGift',
    defaultMessage:
      '<chatter>{name}</chatter> is continuing the gift sub they got from <gifter>{gifterName}</gifter>!',
  },
  keptAnonymousGift: {
    id: 'SubLine.keptAnonymousGift',
    defaultMessage: '<chatter>{name}</chatter> is continuing the gift sub they got from an anonymous gifter!',
  },
  leftAurix: {
    id: 'SubLine.leftAurix',
    defaultMessage: '<chatter>{name}</chatter> is moving from Aurix to a {tier} sub!',
  },
  extended: {
    id: 'SubLine.extended',
    defaultMessage:
      '<chatter>{name}</chatter> extended their sub{hasMonth, select, true { through {month}} other {}}!',
  },
  passedOn: {
    id: 'SubLine.passedOn',
    defaultMessage:
      "<chatter>{name}</chatter> is paying forward {isAnonymous, select, true {an anonymous gift} other {<strong>{gifter}</strong>''s gift}} to {isCommunity, select, true {the community} other {<strong>{recipientName}</strong>}}!",
  },
});

type Author = Pick<ChatAuthor, 'user' | 'displayName'>;

interface SubLineProps<Kind extends keyof LineRenderers> {
  event: LineOf<Kind>;
  surface: LineSurface;
}

/** The shared layout of subscription lines: the user first, then the creator goal that it counts towards. */
function SubLine({
  event,
  surface,
  people,
  ...line
}: Omit<EventSentenceLineProps, 'event'> & {
  event: Author & EventSentenceLineProps['event'] & { goalInfo?: ChatGoalInfo };
  text: MessageDescriptor;
}) {
  return (
    <>
      <EventSentenceLine
        event={event}
        surface={surface}
        people={{ ...chatterOf(event), ...people }}
        {...line}
      />
      {event.goalInfo && (
        <CreatorGoalLine
          event={{ goalInfo: event.goalInfo }}
          channelPrimaryColorHex={surface.host.channelPrimaryColorHex}
        />
      )}
    </>
  );
}

function SubscriptionLine({ event, surface }: SubLineProps<'subscription'>) {
  const { displayName: name, plan, isAurix, multiMonthDuration: months = 1 } = event;
  return (
    <SubLine
      event={event}
      surface={surface}
      text={messages.subscribed}
      values={{ name, isAurix, months, tier: planTierLabel(useIntl(), plan) }}
      icon={<SubNoticeIcon isAurix={isAurix} plan={plan} />}
    />
  );
}

function ResubLine({ event, surface }: SubLineProps<'resub'>) {
  const { displayName: name, plan, isAurix, gifterDisplayName: gifter = '' } = event;
  const streak = event.shouldShareStreak ? event.streakMonths : 0;
  return (
    <SubLine
      event={event}
      surface={surface}
      text={event.wasGift && gifter ? messages.resubscribedByGift : messages.resubscribed}
      values={{
        name,
        isAurix,
        gifter,
        streak,
        months: event.cumulativeMonths,
        tier: planTierLabel(useIntl(), plan),
      }}
      icon={<SubNoticeIcon isAurix={isAurix} plan={plan} />}
      quote={event}
    />
  );
}

const gift = <IconGift size={16} fillColor="textAlt2" />;

function SubGiftLine({ event, surface }: SubLineProps<'subgift'>) {
  const intl = useIntl();
  const { isAnonymous, recipientDisplayName: recipientName } = event;
  return (
    <SubLine
      event={event}
      surface={surface}
      text={messages.gifted}
      values={{
        name: event.displayName,
        isAnonymous,
        months: event.giftMonths,
        tier: planTierLabel(intl, event.plan),
        recipientName,
      }}
      people={{ recipient: { login: event.recipientLogin, displayName: recipientName } }}
      tail={senderCountTail(intl, event.senderCount)}
      icon={gift}
    />
  );
}

function CommunityGiftLine({ event, surface }: SubLineProps<'communitygift'>) {
  const intl = useIntl();
  return (
    <SubLine
      event={event}
      surface={surface}
      text={messages.giftedToCommunity}
      values={{
        name: event.displayName,
        isAnonymous: event.isAnonymous,
        count: event.massGiftCount,
        tier: planTierLabel(intl, event.plan),
      }}
      tail={senderCountTail(intl, event.senderCount)}
      icon={gift}
    />
  );
}

function GiftPaidUpgradeLine({ event, surface }: SubLineProps<'giftpaidupgrade'>) {
  const { displayName: name, senderName: gifterName, senderLogin } = event;
  const isAnonymous = event.isAnonymous || gifterName === '';
  return (
    <SubLine
      event={event}
      surface={surface}
      text={isAnonymous ? messages.keptAnonymousGift : messages.keptGift}
      values={{ name, gifterName }}
      people={isAnonymous ? undefined : { gifter: { login: senderLogin, displayName: gifterName } }}
      icon={<SubNoticeBaseIcon isAurix={false} />}
    />
  );
}

function AurixPaidUpgradeLine({ event, surface }: SubLineProps<'aurixpaidupgrade'>) {
  return (
    <SubLine
      event={event}
      surface={surface}
      text={messages.leftAurix}
      values={{ name: event.displayName, tier: planTierLabel(useIntl(), event.plan) }}
      icon={<SubNoticeIcon isAurix={false} plan={event.plan} />}
    />
  );
}

function ExtendSubLine({ event, surface }: SubLineProps<'extendsub'>) {
  const month = formatMonthName(useIntl(), event.benefitEndMonth);
  return (
    <SubLine
      event={event}
      surface={surface}
      text={messages.extended}
      values={{ name: event.displayName, month, hasMonth: month !== '' }}
      icon={<SubNoticeBaseIcon isAurix={false} />}
    />
  );
}

function PayForwardLine({ event, surface }: SubLineProps<'payforward'>) {
  const { displayName: name, priorGifterName: gifter, recipientName, isCommunity } = event;
  return (
    <SubLine
      event={event}
      surface={surface}
      text={messages.passedOn}
      values={{
        name,
        gifter,
        recipientName,
        isAnonymous: event.priorGifterAnonymous || gifter === '',
        isCommunity: isCommunity || recipientName === '',
      }}
      icon={gift}
    />
  );
}

export const subscriptionLines = {
  subscription: (event, surface) => <SubscriptionLine event={event} surface={surface} />,
  resub: (event, surface) => <ResubLine event={event} surface={surface} />,
  subgift: (event, surface) => <SubGiftLine event={event} surface={surface} />,
  communitygift: (event, surface) => <CommunityGiftLine event={event} surface={surface} />,
  giftpaidupgrade: (event, surface) => <GiftPaidUpgradeLine event={event} surface={surface} />,
  aurixpaidupgrade: (event, surface) => <AurixPaidUpgradeLine event={event} surface={surface} />,
  extendsub: (event, surface) => <ExtendSubLine event={event} surface={surface} />,
  payforward: (event, surface) => <PayForwardLine event={event} surface={surface} />,
} satisfies LineRenderers;
