import { useEffect } from 'react';
import { useFollowChannelAction } from '#app/follow/button';
import { useKeyedState } from '#app/platform';
import { isRestrictedCommentEligibility } from '../model';
import { useClipCommentEligibility } from '../store';
import type { ClipCommentsTracking } from '../tracking';

interface PromptOptions {
  visible: boolean;
  channelID: string;
  channelDisplayName: string;
  tracking: ClipCommentsTracking;
  loadEligibility(): void;
  onFollowed?(): void;
}

/** The state of the restriction dialog, which closes with the sheet and when the restriction is lifted. */
export function useRestrictionPrompt({
  visible,
  channelID,
  channelDisplayName,
  tracking,
  loadEligibility,
  onFollowed,
}: PromptOptions) {
  const eligibility = useClipCommentEligibility();
  const followChannel = useFollowChannelAction();
  const [isOpen, setOpen] = useKeyedState(visible && isRestrictedCommentEligibility(eligibility), false);
  const shown = isOpen ? eligibility : null;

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
        loadEligibility();
        onFollowed?.();
      },
      onDurationElapsed() {
        setOpen(false);
        loadEligibility();
      },
    },
  };
}
