/*
 * Draws two lines about giving: a gift received from the community chest and the progress of a
 * charity drive. Each formats one translated sentence with bold parts and puts it in a system
 * line. The gift line takes its accent from the channel, passed in by `givingLines`, while the
 * charity line uses fixed theme colours for accent and background.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { CoreText, defineMessages, useTheme } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { LinkPart } from '../parts/link';
import { Sentence, strong } from '../parts/sentence';
import { SystemLine } from '../shells/system-line';

/**
 * In the plural forms `#` prints the number itself, so 1 gives "1 more day" and 3 gives "3 more
 * days" in English.
 */
const messages = defineMessages({
  received: {
    id: 'GivingLine.received',
    defaultMessage:
      '<strong>{receiver}</strong> received a {giftName} from the Community Gift Chest, courtesy of <strong>{sender}</strong>!',
  },
  charityHours: {
    id: 'GivingLine.charityHours',
    defaultMessage:
      '<strong>{zibsTotal}</strong> total raised so far for <strong>{charityName}</strong>! {timeRemaining, plural, one {# more hour} other {# more hours}} to show support. Cheer and include <strong>{hashtag}</strong>. Learn More at {learnMoreURL}',
  },
  charityDays: {
    id: 'GivingLine.charityDays',
    defaultMessage:
      '<strong>{zibsTotal}</strong> total raised so far for <strong>{charityName}</strong>! {timeRemaining, plural, one {# more day} other {# more days}} to show support. Cheer and include <strong>{hashtag}</strong>. Learn More at {learnMoreURL}',
  },
});

export interface AurixCommunityGiftReceivedLineProps {
  event: LineOf<'aurixcommunitygiftreceived'>;
  channelPrimaryColorHex?: string | null;
}

export function AurixCommunityGiftReceivedLine({
  event: { receiver, sender, giftName },
  channelPrimaryColorHex,
}: AurixCommunityGiftReceivedLineProps) {
  // `strong` is passed as the handler of the `<strong>` tags, so the result can hold elements as
  // well as text.
  const text = useIntl().formatMessage(messages.received, { receiver, sender, giftName, strong });
  return (
    <SystemLine accentColor={channelPrimaryColorHex} testID="chat-aurixcommunitygiftreceived-line">
      <CoreText>
        <Sentence>{text}</Sentence>
      </CoreText>
    </SystemLine>
  );
}

/** Formats an amount in US dollars, without cents. */
export const formatZibsTotal = (amount: number, intl: Pick<IntlShape, 'formatNumber'>): string =>
  intl.formatNumber(amount, { style: 'currency', currency: 'USD', maximumFractionDigits: 0 });

export function ZibsCharityLine({ event }: { event: LineOf<'zibscharity'> }) {
  const intl = useIntl();
  const { colors } = useTheme();
  const { total, charityName, hashtag, learnMore, daysLeft, hoursLeft } = event;
  // On the last day the count switches to hours, since "0 more days" would say nothing useful.
  // With `daysLeft` 0 and `hoursLeft` 5 the line reads "5 more hours"; with `daysLeft` 2 the hours
  // are ignored.
  const isLastDay = daysLeft === 0;
  // The total is formatted before it enters the message: 1234.56 becomes "$1,235" in US English.
  // The link is an element among the values, so the formatted result is a list of nodes, and the
  // key identifies the link in it.
  return (
    <SystemLine
      accentColor={colors.borderZibsCharity}
      background={colors.backgroundZibsCharity}
      testID="chat-zibscharity-line"
    >
      <CoreText color="alt-2">
        {intl.formatMessage(isLastDay ? messages.charityHours : messages.charityDays, {
          zibsTotal: formatZibsTotal(total, intl),
          timeRemaining: isLastDay ? hoursLeft : daysLeft,
          charityName,
          hashtag,
          strong,
          learnMoreURL: <LinkPart key="link" text={learnMore} url={learnMore} />,
        })}
      </CoreText>
    </SystemLine>
  );
}

export const givingLines = {
  aurixcommunitygiftreceived: (event, { host }) => (
    <AurixCommunityGiftReceivedLine event={event} channelPrimaryColorHex={host.channelPrimaryColorHex} />
  ),
  // Needs nothing from the surface, as its colours come from the theme.
  zibscharity: (event) => <ZibsCharityLine event={event} />,
} satisfies LineRenderers;
