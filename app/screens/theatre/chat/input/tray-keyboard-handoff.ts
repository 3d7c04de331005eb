import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useKeyboardHeight, useKeyboardUp } from '#app/components';
import { clock, keyboard, type TimerHandle, useLatestRef } from '#app/platform';

/** Stop waiting for the keyboard after this long: a hardware keyboard may be attached. */
const FALLBACK_MS = 600;
/** A tray that has just opened ignores a switch back to the keyboard for this long. */
const GUARD_MS = 300;

export interface TrayKeyboardHandoffOptions {
  /** Whether a tray is open and visible. */
  visibleTrayOpen: boolean;
  visiblePickerOpen: boolean;
  /** The tray's height, in points. */
  surfaceHeight: number;
  closeTray(): void;
  focusInput(): void;
  /** Keeps the input where it is until the keyboard has gone. */
  holdInputUntilKeyboardHidden(): void;
}

/** The space of a closed tray, kept until the keyboard has taken it. */
export interface TrayHold {
  surfaceHeight: number;
  isPicker: boolean;
}

interface HandoffState {
  hold: TrayHold | null;
  isTrayOpening: boolean;
}

const restTimer = () => {
  let handle: TimerHandle | null = null;
  const clear = () => {
    if (handle !== null) clock().clearTimeout(handle);
    handle = null;
  };
  return {
    clear,
    restart(run: () => void, ms: number) {
      clear();
      handle = clock().setTimeout(run, ms);
    },
  };
};

/**
 * The tray and the keyboard share one place below the composer. This swaps them, in either direction, so that the
 * composer stands still meanwhile.
 */
export function createTrayKeyboardHandoff(options: () => TrayKeyboardHandoffOptions) {
  const state = createStore<HandoffState>(() => ({ hold: null, isTrayOpening: false }));
  const handoffFallback = restTimer();
  const swapFallback = restTimer();
  const guardRelease = restTimer();
  let isHandoffActive = false;
  let isSwapGuarded = false;
  /** Refocusing the input can hide the keyboard for a moment. */
  let isHideExpected = false;
  let focusFrame: unknown = null;

  const cancelFocus = () => {
    if (focusFrame !== null) clock().cancelFrame(focusFrame);
    focusFrame = null;
  };

  function cancelKeyboardOpeningFromTray(): void {
    isHandoffActive = false;
    isHideExpected = false;
    cancelFocus();
    handoffFallback.clear();
    state.setState({ hold: null });
  }

  /** Call once the keyboard is up. Refocuses the input, which can lose focus when the tray closes. */
  function completeKeyboardOpeningFromTray(): boolean {
    if (!isHandoffActive) return false;
    isHideExpected = true;
    handoffFallback.clear();
    state.setState({ hold: null });
    cancelFocus();
    focusFrame = clock().requestFrame(() => {
      focusFrame = null;
      if (!isHandoffActive) return;
      options().focusInput();
      isHandoffActive = false;
      isHideExpected = false;
    });
    return true;
  }

  /** Returns whether the keyboard is opening in the tray's place. */
  function beginKeyboardOpeningFromTray(): boolean {
    if (isHandoffActive) return true;
    const { visibleTrayOpen, visiblePickerOpen, surfaceHeight, focusInput, closeTray } = options();
    if (!visibleTrayOpen || keyboard().isVisible() || isSwapGuarded) return false;
    isHandoffActive = true;
    isHideExpected = false;
    state.setState({ hold: { surfaceHeight, isPicker: visiblePickerOpen } });
    handoffFallback.restart(completeKeyboardOpeningFromTray, FALLBACK_MS);
    focusInput();
    closeTray();
    return true;
  }

  /** Ends a swap once the keyboard has hidden; `force` ends it while the keyboard is still up. */
  function finishTrayOpeningBehindKeyboard(force = false): void {
    if (!state.getState().isTrayOpening || (keyboard().isVisible() && !force)) return;
    swapFallback.clear();
    state.setState({ isTrayOpening: false });
    guardRelease.restart(() => {
      isSwapGuarded = false;
    }, GUARD_MS);
  }

  /** Returns false when there is no keyboard to open a tray behind. */
  function beginTrayOpeningBehindKeyboard(): boolean {
    if (!keyboard().isVisible()) return false;
    options().holdInputUntilKeyboardHidden();
    guardRelease.clear();
    isSwapGuarded = true;
    state.setState({ isTrayOpening: true });
    swapFallback.restart(() => finishTrayOpeningBehindKeyboard(true), FALLBACK_MS);
    return true;
  }

  return {
    state,
    beginKeyboardOpeningFromTray,
    cancelKeyboardOpeningFromTray,
    completeKeyboardOpeningFromTray,
    beginTrayOpeningBehindKeyboard,
    finishTrayOpeningBehindKeyboard,
    isKeyboardHandoffActive: () => isHandoffActive,
    isTrayOpeningBehindKeyboard: () => state.getState().isTrayOpening,
    /** Subscribes to the keyboard. Returns an unsubscribe function. */
    start(): () => void {
      const shown = keyboard().subscribe('didShow', () => void completeKeyboardOpeningFromTray());
      const hidden = keyboard().subscribe('didHide', () => {
        if (isHandoffActive && !isHideExpected) cancelKeyboardOpeningFromTray();
        finishTrayOpeningBehindKeyboard();
      });
      return () => {
        shown.remove();
        hidden.remove();
        cancelFocus();
        for (const timer of [handoffFallback, swapFallback, guardRelease]) timer.clear();
      };
    },
  };
}

export function useComposerTrayKeyboardHandoff(options: TrayKeyboardHandoffOptions) {
  const latest = useLatestRef(options);
  const [handoff] = useState(() => createTrayKeyboardHandoff(() => latest.current));
  useEffect(() => handoff.start(), [handoff]);
  const { hold, isTrayOpening } = useStore(handoff.state);
  return { ...handoff, hold, isTrayOpening };
}

/** The height to reserve below the composer for an open or held tray, minus what the keyboard covers. */
export function useTrayRoom(surfaceHeight: number): number {
  const isUsed = surfaceHeight > 0;
  const keyboardHeight = useKeyboardHeight(isUsed);
  // On iOS, the surface grows back before the keyboard has gone.
  return useKeyboardUp(isUsed) ? Math.max(0, surfaceHeight - keyboardHeight) : surfaceHeight;
}
