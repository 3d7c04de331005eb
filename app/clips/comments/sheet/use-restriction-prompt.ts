import { useEffect } from 'react';
import { useFollowChannelAction } from '#app/follow/button';
import { clock, useDeadline, useKeyedState } from '#app/platform';
import { followWaitEndsAt, isRestrictedCommentEligibility } from '../model';
import { useClipCommentEligibility } from '../store';
import type { ClipCommentsTracking } from '../tracking';

/** How long to wait before asking again whether the viewer has followed for long enough. */
const RECHECK_MS = 5000;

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
  const waitEndsAt = visible ? followWaitEndsAt(eligibility) : null;
  const [readAt, setReadAt] = useKeyedState(waitEndsAt, waitEndsAt);
  useDeadline(readAt, () => {
    reloadEligibility();
    // The service still refuses if the phone's clock is ahead.
    setReadAt(clock().now() + RECHECK_MS);
  });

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
