import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { clock, joinSubscriptions, keyboard, type TimerHandle } from '#app/platform';

/** The longest that a closed tray waits for a leaving keyboard. */
export const RELEASE_MS = 400;

interface TransitionState {
  isFocused: boolean;
  /** Whether the input keeps its focused layout until the keyboard has gone. */
  isHeld: boolean;
  /** Whether a field inside the open tray raised the keyboard. The tray then stays above it. */
  isShownDuringTray: boolean;
}

/** Tracks the input's focus, and what the keyboard does while a tray opens or closes. */
function createKeyboardTransitions(dismissKeyboard: () => void) {
  const state = createStore<TransitionState>(() => ({
    isFocused: false,
    isHeld: false,
    isShownDuringTray: false,
  }));
  let isTrayOpen = false;
  let isAwaitingKeyboard = false;
  let releaseTimer: TimerHandle | null = null;

  function cancelRelease(): void {
    if (releaseTimer !== null) clock().clearTimeout(releaseTimer);
    releaseTimer = null;
  }
  function release(): void {
    cancelRelease();
    state.setState({ isHeld: false });
  }
  function hold(): void {
    cancelRelease();
    state.setState({ isHeld: true });
  }
  function onKeyboardShown(): void {
    if (isTrayOpen) state.setState({ isShownDuringTray: true });
    if (!isAwaitingKeyboard) return;
    isAwaitingKeyboard = false;
    hold();
    dismissKeyboard();
  }
  function onKeyboardHidden(): void {
    state.setState({ isShownDuringTray: false });
    release();
  }

  function noteTrayOpened(): void {
    isTrayOpen = true;
    // A keyboard that was asked for can't be called back: it still comes up, over the tray.
    isAwaitingKeyboard = state.getState().isFocused && !keyboard().isVisible();
  }
  function noteTrayClosed(): boolean {
    if (!isTrayOpen) return false;
    isTrayOpen = false;
    isAwaitingKeyboard = false;
    state.setState({ isShownDuringTray: false });
    cancelRelease();
    if (state.getState().isHeld && keyboard().isVisible()) {
      releaseTimer = clock().setTimeout(release, RELEASE_MS);
    } else release();
    return true;
  }

  return {
    state,
    hold,
    setFocused(isFocused: boolean): void {
      if (isFocused !== state.getState().isFocused) state.setState({ isFocused });
    },
    noteTrayOpened,
    /** Returns whether a tray was open. */
    noteTrayClosed,
    /** Takes over a tray that was opened or closed elsewhere. */
    followTray(isOpen: boolean): void {
      if (isOpen && !isTrayOpen) noteTrayOpened();
      else if (!isOpen) noteTrayClosed();
    },
    /** Subscribes to the keyboard. Returns an unsubscribe function. */
    start(): () => void {
      const subscription = joinSubscriptions(
        keyboard().subscribe('didShow', onKeyboardShown),
        keyboard().subscribe('didHide', onKeyboardHidden),
      );
      return () => {
        subscription.remove();
        release();
      };
    },
  };
}

export function useKeyboardTransitions(dismissKeyboard: () => void) {
  const [transitions] = useState(() => createKeyboardTransitions(dismissKeyboard));
  useEffect(() => transitions.start(), [transitions]);
  return { transitions, ...useStore(transitions.state) };
}
