import { useEffect } from 'react';
import { useSheetHandoff } from '#app/components';

type FollowUp = 'feedback' | 'report' | 'share';
type SetOpen = (value: boolean | ((isOpen: boolean) => boolean)) => void;

export interface FeedItemSheets {
  overflowOpen: boolean;
  feedbackOpen: boolean;
  reportOpen: boolean;
  shareOpen: boolean;
  setOverflowOpen: SetOpen;
  setFeedbackOpen: SetOpen;
  setReportOpen: SetOpen;
  setShareOpen: SetOpen;
  /** Pass this as the menu's `onClosed`: a follow-up opens only after the menu has closed. */
  onOverflowClosed(): void;
}

const setter =
  (isOpen: boolean, open: () => void, close: () => void): SetOpen =>
  (value) =>
    (typeof value === 'function' ? value(isOpen) : value) ? open() : close();

/**
 * Sequences a card's menu and its follow-up sheets, so that one is up at a time. `whileFollowUp` runs like an effect
 * from the request of a follow-up until it closes; keep it stable.
 */
export function useFeedItemSheets(whileFollowUp: () => (() => void) | undefined): FeedItemSheets {
  const { visible, busy, activeTarget, open, onClose, requestHandoff, onClosed, clearTarget } =
    useSheetHandoff<FollowUp>();
  const isFollowingUp = busy && !visible;
  useEffect(() => (isFollowingUp ? whileFollowUp() : undefined), [isFollowingUp, whileFollowUp]);
  const setterOf = (target: FollowUp) =>
    setter(activeTarget === target, () => requestHandoff(target), clearTarget);
  return {
    overflowOpen: visible,
    feedbackOpen: activeTarget === 'feedback',
    reportOpen: activeTarget === 'report',
    shareOpen: activeTarget === 'share',
    setOverflowOpen: setter(visible, open, onClose),
    setFeedbackOpen: setterOf('feedback'),
    setReportOpen: setterOf('report'),
    setShareOpen: setterOf('share'),
    onOverflowClosed: onClosed,
  };
}
