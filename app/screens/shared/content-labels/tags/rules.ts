interface ClassifiedChannel {
  stream?: {
    contentClassificationLabels?: readonly unknown[] | null;
    contentClassificationLabelPolicyProperties?: {
      signPostProperties?: { signPost?: string | null } | null;
    } | null;
  } | null;
}

/** Whether the stream is signposted as mature or carries labels. Without its policy, neither counts. */
export function hasCclDisclosureTag(
  channel: ClassifiedChannel | null | undefined,
  suppressed: boolean,
): boolean {
  const policy = channel?.stream?.contentClassificationLabelPolicyProperties;
  if (suppressed || !policy) return false;
  const isMature = policy.signPostProperties?.signPost === 'SIGN_POST_TYPE_MATURE';
  return isMature || Boolean(channel.stream?.contentClassificationLabels?.length);
}
