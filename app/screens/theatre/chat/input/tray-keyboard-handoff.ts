import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useKeyboardHeight, useKeyboardUp } from '#app/components';
import {
  clock,
  createTimer,
  joinSubscriptions,
  keyboard,
  type TimerHandle,
  useLatestRef,
} from '#app/platform';

/** Stop waiting for the keyboard after this long: a hardware keyboard may be attached. */
const FALLBACK_MS = 600;
/** A tray that has just opened ignores a switch back to the keyboard for this long. */
const GUARD_MS = 300;
/** The longest that a closed tray waits for a leaving keyboard. */
export const RELEASE_MS = 400;

export interface TrayKeyboardHandoffOptions {
  /** Whether a tray is open and visible. */
  visibleTrayOpen: boolean;
  visiblePickerOpen: boolean;
  /** The tray's height, in points. */
  surfaceHeight: number;
  closeTray(): void;
  focusInput(): void;
  dismissKeyboard(): void;
}

/** How far keyboard and tray have changed places. */
type Phase =
  | 'settled'
  /** The tray has closed. Its space is kept until the keyboard has taken it. */
  | 'keyboardOpening'
  /** The keyboard is up. The field gets the focus again, which it can lose with the tray; that can hide the keyboard for a moment. */
  | 'refocusing'
  /** A tray has opened although the keyboard was asked for. It still comes up, and is sent away. */
  | 'keyboardUnwanted'
  /** A tray has opened behind the keyboard, which is about to leave. */
  | 'transitioningBehindKeyboard'
  /** The keyboard has left the tray's place, and doesn't get it back at once. */
  | 'trayGuarded';

interface HandoffState {
  phase: Phase;
  /** The space of a closed tray, kept until the keyboard has taken it. */
  hold: { surfaceHeight: number; isPicker: boolean } | null;
  isFocused: boolean;
  /**
   * Whose keyboard is up beside a tray. The composer keeps its focused layout until its own has gone. A tray stays above
   * that of a field inside it, and above another app's.
   */
  keyboardOwner: 'composer' | 'tray' | null;
}

const SETTLED: HandoffState = { phase: 'settled', hold: null, isFocused: false, keyboardOwner: null };

/**
 * The tray and the keyboard share one place below the composer. This swaps them, in either direction, so that the
 * composer stands still meanwhile.
 */
export function createTrayKeyboardHandoff(options: () => TrayKeyboardHandoffOptions) {
  const state = createStore(() => SETTLED);
  const phaseTimer = createTimer();
  const releaseTimer = createTimer();
  /** Known before the tray renders, unlike `visibleTrayOpen`. */
  let isTrayOpen = false;
  let focusFrame: TimerHandle = null;

  const isIn = (...phases: Phase[]) => phases.includes(state.getState().phase);

  /** Ends the current phase, with all that it waits for. */
  function enter(phase: Phase, hold: HandoffState['hold'] = null): void {
    phaseTimer.clear();
    clock().cancelFrame(focusFrame);
    state.setState({ phase, hold });
  }

  function setKeyboardOwner(keyboardOwner: HandoffState['keyboardOwner']): void {
    releaseTimer.clear();
    state.setState({ keyboardOwner });
  }

  const holdInputUntilKeyboardHidden = () => setKeyboardOwner('composer');

  const isKeyboardHandoffActive = () => isIn('keyboardOpening', 'refocusing');

  function cancelKeyboardOpeningFromTray(): void {
    if (isKeyboardHandoffActive()) enter('settled');
  }

  /** Call once the keyboard is up. */
  function completeKeyboardOpeningFromTray(): boolean {
    if (!isKeyboardHandoffActive()) return false;
    enter('refocusing');
    focusFrame = clock().requestFrame(() => {
      options().focusInput();
      enter('settled');
    });
    return true;
  }

  /** Returns whether the keyboard is opening in the tray's place. */
  function beginKeyboardOpeningFromTray(): boolean {
    if (isKeyboardHandoffActive()) return true;
    const { visibleTrayOpen, visiblePickerOpen, surfaceHeight, focusInput, closeTray } = options();
    const isGuarded = isIn('transitioningBehindKeyboard', 'trayGuarded');
    if (!visibleTrayOpen || keyboard().isVisible() || isGuarded) return false;
    enter('keyboardOpening', { surfaceHeight, isPicker: visiblePickerOpen });
    phaseTimer.start(completeKeyboardOpeningFromTray, FALLBACK_MS);
    focusInput();
    closeTray();
    return true;
  }

  /** Ends a swap once the keyboard has hidden; `force` ends it while the keyboard is still up. */
  function finishTrayOpeningBehindKeyboard(force = false): void {
    if (!isIn('transitioningBehindKeyboard') || (keyboard().isVisible() && !force)) return;
    enter('trayGuarded');
    phaseTimer.start(() => enter('settled'), GUARD_MS);
  }

  /** Returns false when there is no keyboard to open a tray behind. */
  function beginTrayOpeningBehindKeyboard(): boolean {
    if (!keyboard().isVisible()) return false;
    holdInputUntilKeyboardHidden();
    enter('transitioningBehindKeyboard');
    phaseTimer.start(() => finishTrayOpeningBehindKeyboard(true), FALLBACK_MS);
    return true;
  }

  function onKeyboardShown(): void {
    completeKeyboardOpeningFromTray();
    if (isIn('keyboardUnwanted')) {
      beginTrayOpeningBehindKeyboard();
      options().dismissKeyboard();
    } else if (isTrayOpen && state.getState().keyboardOwner === null) {
      setKeyboardOwner('tray');
    }
  }

  function onKeyboardHidden(): void {
    if (isIn('keyboardOpening')) enter('settled');
    finishTrayOpeningBehindKeyboard();
    setKeyboardOwner(null);
  }

  function noteTrayOpened(): void {
    isTrayOpen = true;
    cancelKeyboardOpeningFromTray();
    // That of the app beside this one doesn't leave.
    if (keyboard().isVisible() && !keyboard().isOurs()) {
      setKeyboardOwner('tray');
      return;
    }
    if (beginTrayOpeningBehindKeyboard() || !state.getState().isFocused) return;
    enter('keyboardUnwanted');
    // Later than this, it is the keyboard of the tray's own search field.
    phaseTimer.start(() => enter('settled'), FALLBACK_MS);
  }

  /** Returns whether a tray was open. */
  function noteTrayClosed(): boolean {
    if (!isTrayOpen) return false;
    isTrayOpen = false;
    if (isIn('keyboardUnwanted')) enter('settled');
    const isKeyboardLeaving = state.getState().keyboardOwner === 'composer' && keyboard().isVisible();
    if (isKeyboardLeaving) releaseTimer.start(() => setKeyboardOwner(null), RELEASE_MS);
    else setKeyboardOwner(null);
    return true;
  }

  return {
    state,
    beginKeyboardOpeningFromTray,
    cancelKeyboardOpeningFromTray,
    isTrayOpeningBehindKeyboard: () => isIn('transitioningBehindKeyboard'),
    noteTrayOpened,
    noteTrayClosed,
    /** Takes over a tray that was opened or closed elsewhere. */
    followTray(isOpen: boolean): void {
      if (!isOpen) noteTrayClosed();
      else isTrayOpen = true;
    },
    setFocused(isFocused: boolean): void {
      if (isFocused !== state.getState().isFocused) state.setState({ isFocused });
    },
    /** Subscribes to the keyboard. Returns an unsubscribe function. */
    start(): () => void {
      const subscription = joinSubscriptions(
        keyboard().subscribe('didShow', onKeyboardShown),
        keyboard().subscribe('didHide', onKeyboardHidden),
      );
      return () => {
        subscription.remove();
        enter('settled');
        setKeyboardOwner(null);
      };
    },
  };
}

export function useComposerTrayKeyboardHandoff(options: TrayKeyboardHandoffOptions) {
  const latest = useLatestRef(options);
  const [handoff] = useState(() => createTrayKeyboardHandoff(() => latest.current));
  useEffect(() => handoff.start(), [handoff]);
  return { ...handoff, ...useStore(handoff.state) };
}

/** The height to reserve below the composer for an open or held tray, minus what the keyboard covers. */
export function useTrayRoom(surfaceHeight: number): number {
  const isUsed = surfaceHeight > 0;
  const keyboardHeight = useKeyboardHeight(isUsed);
  // On iOS, the surface grows back before the keyboard has gone.
  return useKeyboardUp(isUsed) ? Math.max(0, surfaceHeight - keyboardHeight) : surfaceHeight;
}
