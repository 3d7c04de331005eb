import { useMemo } from 'react';
import type { ReplyTarget } from '#app/chat-lines';
import { useLineActions } from '../chat/panel';
import { useCollapseGuard } from './use-collapse-guard';

interface OverlayLineActionsInput {
  onCollapse(): void;
  onReply(target: ReplyTarget): void;
}

/** The chat panel's line actions, for the expanded overlay: opening a card doesn't collapse it. */
export function useOverlayLineActions({ onCollapse, onReply }: OverlayLineActionsInput) {
  const { suppressCollapse, requestCollapse } = useCollapseGuard(onCollapse);
  const { actions, menu, isMenuOpen } = useLineActions({ replyTo: onReply });
  const { taps, onPressEmote, onOpenGifSheet, askToReveal } = actions;
  const guardedActions = useMemo(() => {
    const guarded =
      <Args extends unknown[]>(action: (...args: Args) => void) =>
      (...args: Args) => {
        suppressCollapse();
        action(...args);
      };
    return {
      taps: { ...taps, pressUsername: guarded(taps.pressUsername), openURL: guarded(taps.openURL) },
      onPressEmote: guarded(onPressEmote),
      onOpenGifSheet: guarded(onOpenGifSheet),
      askToReveal: guarded(askToReveal),
    };
  }, [taps, onPressEmote, onOpenGifSheet, askToReveal, suppressCollapse]);
  return {
    actions: { ...actions, ...guardedActions },
    menu,
    requestCollapse,
    onBackgroundTap() {
      // The release of a long press also arrives as a tap.
      if (!isMenuOpen) requestCollapse();
    },
  };
}
