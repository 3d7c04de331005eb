import type { TheatreStream } from '#app/theatre-session';

export type ContentLabels = TheatreStream['contentClassificationLabels'];
export type ContentPolicy = TheatreStream['contentClassificationLabelPolicyProperties'];

/** What a stream, clip or video asks of a viewer before it may play. */
export type ContentGate = 'mature' | 'guardianLimited' | 'userLimited' | 'age' | 'ageVerification';

const CONTENT_GATES: ReadonlyMap<string, ContentGate> = new Map([
  ['CONTENT_GATE_TYPE_AGE_VERIFICATION_AND_REGION', 'ageVerification'],
  ['CONTENT_GATE_TYPE_AGE_AND_REGION', 'age'],
  ['CONTENT_GATE_TYPE_REGION', 'age'],
  ['CONTENT_GATE_TYPE_GUARDIAN_LIMITED', 'guardianLimited'],
  ['CONTENT_GATE_TYPE_USER_LIMITED', 'userLimited'],
]);

/** The gate of a content policy. A limit takes precedence over the mature-content notice. */
export function deriveContentGate(policy: ContentPolicy): ContentGate | null {
  const gate = CONTENT_GATES.get(policy?.contentGateProperties?.contentGate ?? '');
  if (gate) return gate;
  return policy?.signPostProperties?.signPost === 'SIGN_POST_TYPE_MATURE' ? 'mature' : null;
}

/** The labels that the viewer has to accept; null where there is nothing to accept. */
export function getRestrictedContentLabelIDs(labels: ContentLabels, policy: ContentPolicy): string[] | null {
  if (!labels || !policy) return null;
  const { signPost, contentClassificationLabels: posted } = policy.signPostProperties ?? {};
  if (signPost && signPost !== 'SIGN_POST_NOT_REQUIRED' && posted) return [...posted];
  return labels.map(({ id }) => id);
}
