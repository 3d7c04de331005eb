import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  'links-not-allowed': {
    id: 'QuOUGt',
    defaultMessage: 'Links are not allowed in comments.',
  },
  'rate-limited': {
    id: 'JNaLOg',
    defaultMessage: "You''re commenting a bit too fast. Please wait a moment before trying again.",
  },
  'failed-moderation': {
    id: '5gIWLn',
    defaultMessage: "Your comment may conflict with Vexora''s moderation policy and could not be posted.",
  },
  'login-ended': { id: 'ClipComments.loginEnded', defaultMessage: 'Log in again to post your comment.' },
  unconfirmed: {
    id: 'ClipComments.unconfirmed',
    defaultMessage: "We couldn''t confirm your comment. Check the comments before you try again.",
  },
  unavailable: {
    id: 'ClipComments.unavailable',
    defaultMessage: "You can''t comment on this clip right now.",
  },
  generic: { id: '5RudfT', defaultMessage: 'Something went wrong. Please try again.' },
});

export type CommentSendErrorKind = keyof typeof messages;

const KINDS = new Map<string, CommentSendErrorKind>([
  ['CONTAINS_LINK', 'links-not-allowed'],
  ['RATE_LIMITED', 'rate-limited'],
  ['FAILED_MODERATION', 'failed-moderation'],
]);

export const classifyCommentSendError = (code: string | null | undefined): CommentSendErrorKind =>
  KINDS.get(code ?? '') ?? 'generic';

/** The codes of a clip whose comments are closed to the viewer. The input then shows the rule, which no retry can pass. */
const CLOSED = new Set<string | null | undefined>(['COMMENTS_DISABLED', 'COMMENTS_RESTRICTED']);

export const refusalKindOf = (code: string | null | undefined): CommentSendErrorKind =>
  CLOSED.has(code) ? 'unavailable' : classifyCommentSendError(code);

export const commentSendErrorMessage = (intl: IntlShape, kind: CommentSendErrorKind): string =>
  intl.formatMessage(messages[kind]);
