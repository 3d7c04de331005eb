/*
 * Maps the app's roles, error codes and restrictions to the values that analytics events carry.
 * Roles are resolved first from the viewer's standing and then narrowed for the property they go
 * into. Codes and restrictions are plain lookups that give undefined when there is no entry.
 */
import type { CommentEligibility } from '../model';

export type ClipCommentRole =
  'creator' | 'editor' | 'moderator' | 'self' | 'curator' | 'follower' | 'subscriber' | 'viewer';

interface Standing {
  isBroadcaster: boolean;
  canBanChatters?: boolean;
}

/**
 * Being the broadcaster wins over the right to ban.
 */
export function resolveClipCommentPanelRole({ isBroadcaster, canBanChatters }: Standing): ClipCommentRole {
  if (isBroadcaster) return 'creator';
  return canBanChatters ? 'moderator' : 'viewer';
}

export function resolveClipCommentActionRole(
  standing: Standing & { isOwnComment: boolean },
): ClipCommentRole {
  const role = resolveClipCommentPanelRole(standing);
  // Only a plain viewer becomes `self`; a broadcaster acting on their own comment stays `creator`.
  return role === 'viewer' && standing.isOwnComment ? 'self' : role;
}

/** Narrows a role to the values that `actor_role` accepts. */
export const collapseClipCommentActorRole = (role: ClipCommentRole): ClipCommentRole =>
  role === 'curator' || role === 'follower' || role === 'subscriber' ? 'viewer' : role;

/** Narrows a role to the values that `commenter_role` accepts. */
export function collapseClipCommentCommenterRole(role: ClipCommentRole): ClipCommentRole {
  if (role === 'editor') return 'moderator';
  // Unlike the actor role, this one has no `self`, but lets `curator`, `follower` and `subscriber`
  // through.
  return role === 'self' ? 'viewer' : role;
}

const FAILURE_REASONS = new Map([
  ['BODY_EMPTY', 'body_empty'],
  ['BODY_TOO_LONG', 'char_limit'],
  ['COMMENTS_DISABLED', 'comments_disabled'],
  ['COMMENTS_RESTRICTED', 'comments_restricted'],
  ['CONTAINS_LINK', 'link_blocked'],
  ['FAILED_MODERATION', 'failed_moderation'],
  ['PARENT_COMMENT_NOT_FOUND', 'parent_comment_not_found'],
  ['RATE_LIMITED', 'rate_limit'],
]);

/**
 * A missing code becomes an empty string, which is not a key, so it gives undefined like an
 * unknown code.
 */
export const resolveClipCommentCreateFailureReason = (code: string | null | undefined) =>
  FAILURE_REASONS.get(code ?? '');

const PROMPTS: Partial<Record<CommentEligibility['kind'], string>> = {
  'follow-required': 'follow_prompt',
  'follow-duration-required': 'follow_prompt',
  'subscriber-required': 'subscribe_prompt',
  'email-verification-required': 'email_verify_prompt',
  'phone-verification-required': 'phone_verify_prompt',
};

/**
 * Undefined for kinds without a prompt, such as `banned` or `loading`.
 */
export const resolveClipCommentRestrictionPrompt = ({ kind }: CommentEligibility) => PROMPTS[kind];
