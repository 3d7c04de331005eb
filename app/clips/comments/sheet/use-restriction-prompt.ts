import { useEffect } from 'react';
import { useFollowChannelAction } from '#app/follow/button';
import { useDeadline, useKeyedState } from '#app/platform';
import { followWaitEndsAt, isRestrictedCommentEligibility } from '../model';
import { useClipCommentEligibility } from '../store';
import type { ClipCommentsTracking } from '../tracking';

interface PromptOptions {
  visible: boolean;
  channelID: string;
  channelDisplayName: string;
  tracking: ClipCommentsTracking;
  reloadEligibility(): void;
  onFollowed?(): void;
}

/** The state of the restriction dialog, which closes with the sheet and when the restriction is lifted. */
export function useRestrictionPrompt({
  visible,
  channelID,
  channelDisplayName,
  tracking,
  reloadEligibility,
  onFollowed,
}: PromptOptions) {
  const eligibility = useClipCommentEligibility();
  const followChannel = useFollowChannelAction();
  const [isOpen, setOpen] = useKeyedState(visible && isRestrictedCommentEligibility(eligibility), false);
  const shown = isOpen ? eligibility : null;
  useDeadline(visible ? followWaitEndsAt(eligibility) : null, reloadEligibility);

  useEffect(() => {
    if (shown) tracking.restrictionPrompt(shown);
  }, [shown, tracking]);

  return {
    open: () => setOpen(true),
    dialogProps: {
      eligibility: shown,
      channelName: channelDisplayName,
      onDismiss: () => setOpen(false),
      async onFollow() {
        setOpen(false);
        const { status } = await followChannel({
          channelId: channelID,
          channelDisplayName,
        });
        if (status !== 'followed') return;
        reloadEligibility();
        onFollowed?.();
      },
      onDurationElapsed() {
        setOpen(false);
        reloadEligibility();
      },
    },
  };
}
