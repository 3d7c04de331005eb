import { useEffect } from 'react';
import { type HostedSheetProps, useSheetHandoff } from '#app/components';

type FollowUp = 'feedback' | 'report' | 'share';
type SetOpen = (value: boolean | ((isOpen: boolean) => boolean)) => void;

interface FeedItemSheets {
  feedbackOpen: boolean;
  reportOpen: boolean;
  shareOpen: boolean;
  setFeedbackOpen: SetOpen;
  setReportOpen: SetOpen;
  setShareOpen: SetOpen;
  /** Pass this as the menu's `onClosed`: a follow-up opens only after the menu has closed. */
  onOverflowClosed(): void;
}

/**
 * Sequences a card's menu and its follow-up sheets, so that one is up at a time. `whileFollowUp` runs like an effect
 * from the request of a follow-up until it closes; keep it stable.
 */
export function useFeedItemSheets(
  whileFollowUp: () => (() => void) | undefined,
  menu: HostedSheetProps,
): FeedItemSheets {
  const { visible, busy, activeTarget, requestHandoff, onClosed, clearTarget } = useSheetHandoff<FollowUp>({
    controlledVisible: menu.visible,
    onRequestClose: menu.onClose,
  });
  const isFollowingUp = busy && !visible;
  useEffect(() => (isFollowingUp ? whileFollowUp() : undefined), [isFollowingUp, whileFollowUp]);
  useEffect(() => {
    if (visible) clearTarget();
  }, [visible, clearTarget]);
  const setterOf =
    (target: FollowUp): SetOpen =>
    (value) =>
      (typeof value === 'function' ? value(activeTarget === target) : value)
        ? requestHandoff(target)
        : clearTarget();
  return {
    feedbackOpen: activeTarget === 'feedback',
    reportOpen: activeTarget === 'report',
    shareOpen: activeTarget === 'share',
    setFeedbackOpen: setterOf('feedback'),
    setReportOpen: setterOf('report'),
    setShareOpen: setterOf('share'),
    onOverflowClosed: onClosed,
  };
}
