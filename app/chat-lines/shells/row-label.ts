/*
 * Builds the sentence that a screen reader speaks for a chat message: the name, then any badges,
 * then the body with its links announced. Event lines that quote a message use the same sentence,
 * and annotate their other text alone.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages, formatUnitList } from '#app/components';
import { findLinks } from '../model/segments';

const messages = defineMessages({
  message: { id: 'ChatRow.message', defaultMessage: '{displayName}: {body}' },
  messageWithBadges: { id: 'ChatRow.messageWithBadges', defaultMessage: '{displayName}, {badges}: {body}' },
  deleted: { id: 'ChatRow.deleted', defaultMessage: 'message deleted by a moderator.' },
  hidden: { id: 'ChatRow.hidden', defaultMessage: 'message hidden from blocked user' },
  link: { id: 'ChatRow.link', defaultMessage: 'link {url}' },
});

/** Marks each link in a text as a link, for screen readers. */
export function annotateBodyLinksForSpeech(intl: IntlShape, text: string): string {
  // Copies the text between links and rewrites each link, so links must come in order without
  // overlaps. With a link "a.tv" at 4 in "see a.tv now", the cursor moves to 8 and the result is
  // "see link a.tv now".
  let spoken = '';
  let cursor = 0;
  for (const link of findLinks(text)) {
    spoken += text.slice(cursor, link.start) + intl.formatMessage(messages.link, { url: link.text });
    cursor = link.start + link.text.length;
  }
  return spoken + text.slice(cursor);
}

export interface RowLabelParts {
  displayName: string;
  body: string;
  badgeTitles: readonly string[];
  deleted: boolean;
  hidden: boolean;
}

/** What a screen reader says of a message. */
export function buildRowAccessibilityLabel(
  intl: IntlShape,
  { displayName, body, badgeTitles, deleted, hidden }: RowLabelParts,
): string {
  let spoken = annotateBodyLinksForSpeech(intl, body);
  // The order matters: a message both hidden and deleted is announced as deleted, and its body
  // isn't spoken in either case.
  if (hidden) spoken = intl.formatMessage(messages.hidden);
  if (deleted) spoken = intl.formatMessage(messages.deleted);
  if (badgeTitles.length === 0) return intl.formatMessage(messages.message, { displayName, body: spoken });
  const badges = formatUnitList(intl, badgeTitles);
  return intl.formatMessage(messages.messageWithBadges, { displayName, badges, body: spoken });
}
