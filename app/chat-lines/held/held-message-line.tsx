/*
 * Draws a held message as a system line with up to three parts: a prompt spoken by VodeDer, the
 * sender's message and the outcome. The prompt is either the caller's text or a reason built from
 * the message's category, level and hold reason. Status drives the rest: it sets the accent colour
 * and decides whether there is an outcome to show. Callers can hide the body or the outcome and
 * add their own content at the end.
 */
import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { CoreText, defineMessages, IconSword, useTheme } from '#app/components';
import { formatClockTime, useUses24HourClock } from '#app/host';
import { safeName } from '../model/untrusted-text';
import { AuthorLabelPart } from '../parts/author';
import { BadgePart } from '../parts/badges';
import { AuthoredText } from '../parts/sentence';
import { SystemLine } from '../shells/system-line';
import { formatRejectionCategoryTitle, getVodeDerCaughtCategoryLabel } from './categories';
import type { HeldMessage } from './held-message';
import { HeldMessageBody, type HeldMessageBodyProps } from './held-message-body';
import { heldOutcomeMessages } from './messages';
import { heldForText } from './prompts';

const VODEDER_USER_COLOR = '#9147FF';
/**
 * Both maps name the same badge set and differ in the version, which tells a baseline hold from
 * the others.
 */
const VODEDER_BADGE = new Map([['vexorabot', '1']]);
const VODEDER_BASELINE_BADGE = new Map([['vexorabot', '2']]);

const messages = defineMessages({
  name: { id: 'HeldLine.name', defaultMessage: 'VodeDer' },
  level: { id: 'HeldLine.level', defaultMessage: '{category}, level {level}' },
  privateTerm: { id: 'HeldLine.privateTerm', defaultMessage: 'The term is private.' },
  resolvedBy: { id: 'HeldLine.resolvedBy', defaultMessage: '{status} by {moderator}' },
  resolvedAt: { id: 'HeldLine.resolvedAt', defaultMessage: '{status} at {time}' },
});

/**
 * Builds the reason from the inside out. A caught `SWEARING` at level 3 becomes "Swearing, level
 * 3" and, for the reason `vodeder`, "Held for Swearing, level 3." Other reasons ignore the title.
 */
function reasonText(intl: IntlShape, message: HeldMessage): string {
  // The same category is spelled differently by each source, so the wrong reader would find no
  // title and the text would fall back to "review".
  const titleOf =
    message.categoryKind === 'caught' ? getVodeDerCaughtCategoryLabel : formatRejectionCategoryTitle;
  const category = titleOf(intl, message.category);
  const level = message.vodederLevel;
  // Without a category the level is dropped, and a level of 0 counts as none.
  const title = category && level ? intl.formatMessage(messages.level, { category, level }) : category;
  const text = heldForText(intl, 'logged', message.reason, title);
  return message.blockedTermIsPrivate ? `${text} ${intl.formatMessage(messages.privateTerm)}` : text;
}

function Outcome({ message: { status, resolver, resolvedAtMs } }: { message: HeldMessage }) {
  const intl = useIntl();
  const uses24HourClock = useUses24HourClock();
  // Returning here also narrows `status` to the keys that `heldOutcomeMessages` has.
  if (status === 'PENDING') return null;
  // Each step wraps the text so far: "Denied", then "Denied by Ann", then "Denied by Ann at" and
  // the time. Either detail may be missing, and the other still reads well.
  let text = intl.formatMessage(heldOutcomeMessages[status]);
  if (resolver) {
    text = intl.formatMessage(messages.resolvedBy, {
      status: text,
      moderator: safeName(resolver.displayName),
    });
  }
  if (resolvedAtMs) {
    const time = formatClockTime(resolvedAtMs, intl, uses24HourClock, { keepDayPeriod: true });
    text = intl.formatMessage(messages.resolvedAt, { status: text, time });
  }
  return (
    <CoreText type="caption" color="alt" bold testID="held-message-outcome">
      {text}
    </CoreText>
  );
}

export interface HeldMessageLineProps
  extends Pick<HeldMessageBodyProps, 'badgeRegistry' | 'onPressName' | 'timestampMs' | 'keepDayPeriod'> {
  message: HeldMessage;
  /** A text that replaces the plain reason and says what the moderator can do. */
  prompt?: string;
  hidesBody?: boolean;
  /** Set where `children` say what became of the message. */
  hidesOutcome?: boolean;
  children?: ReactNode;
  testID: string;
}

/** A held message: why it was held, who said what, and what became of it. */
export function HeldMessageLine({
  message,
  prompt,
  hidesBody,
  hidesOutcome,
  children,
  testID,
  ...body
}: HeldMessageLineProps) {
  const intl = useIntl();
  const { colors } = useTheme();
  // The warning colour marks a message that still awaits a decision.
  const accent = message.status === 'PENDING' ? colors.fillWarn : colors.textAlt2;
  const badges = message.reason === 'baseline' ? VODEDER_BASELINE_BADGE : VODEDER_BADGE;
  // `body` holds the props left over for `HeldMessageBody`. The sender's fields are spread after
  // it, and the message's own text, emotes and ranges come last, so the message wins over a prop
  // of the same name.
  return (
    <SystemLine accentColor={accent} icon={<IconSword size={16} fillColor={accent} />} testID={testID}>
      <CoreText type="caption" color="alt-2" testID={`${testID}-prompt`}>
        <BadgePart badges={badges} registry={body.badgeRegistry} />
        <AuthoredText
          author={
            <AuthorLabelPart
              displayName={intl.formatMessage(messages.name)}
              color={VODEDER_USER_COLOR}
              testID="held-message-vodeder"
            />
          }
        >
          {prompt ?? reasonText(intl, message)}
        </AuthoredText>
      </CoreText>
      {!hidesBody && (
        <HeldMessageBody
          {...body}
          {...message.sender}
          body={message.body}
          emotes={message.emotes}
          moderatedRanges={message.moderatedRanges}
        />
      )}
      {!hidesOutcome && <Outcome message={message} />}
      {children}
    </SystemLine>
  );
}
