import { type RefObject, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { closeTopLayer, rememberFocus, useKeyboardUp } from '#app/components';
import {
  resolveLandscapeTrayHeight,
  resolvePickerLandscapeCompactHeight,
  useMeasurePortraitKeyboardHeight,
  usePortraitKeyboardHeightStoreApi,
  usePortraitTrayHeight,
} from '#app/components/trays';
import { backButton, keyboard, useLatestRef } from '#app/platform';
import { type ChatTrayName, channelState, useChannelState, useSetChannelState } from '#app/theatre-session';
import { useKeyboardTransitions } from './keyboard-transitions';
import { useComposerTrayKeyboardHandoff } from './tray-keyboard-handoff';

interface ChatInputOptions {
  field: RefObject<{ focus(): void; blur(): void } | null>;
  /** Whether a tray of that name exists. */
  hasTray(name: string): name is ChatTrayName;
}

/** The open tray, with the keyboard's height when it opened. */
const openTray = channelState<{ name: ChatTrayName; keyboardHeight: number } | null>(null);

/** The name of the channel's open tray, for what outlives the panel that shows it. */
export const useOpenTrayName = (): ChatTrayName | undefined => useChannelState(openTray)[0]?.name;

/** Returns what closes the channel's tray, also while the panel that shows it is hidden. */
export function useCloseTray(): () => void {
  const setOpen = useSetChannelState(openTray);
  return () => setOpen(null);
}

/**
 * The room below the composer, which the keyboard and one tray at a time take turns to fill. Returns the same object until
 * one of its values changes.
 */
export function useChatInput(options: ChatInputOptions) {
  const latest = useLatestRef(options);
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const keyboardHeights = usePortraitKeyboardHeightStoreApi();
  useMeasurePortraitKeyboardHeight(!isLandscape);

  const [open, setOpen] = useChannelState(openTray);
  const latestSetOpen = useLatestRef(setOpen);
  const tray = open?.name ?? null;
  const isPicker = tray === 'emote';
  const resolveLandscapeHeight = isPicker ? resolvePickerLandscapeCompactHeight : resolveLandscapeTrayHeight;
  const portraitHeight = usePortraitTrayHeight(open?.keyboardHeight);
  const trayHeight = isLandscape ? resolveLandscapeHeight(height) : portraitHeight;

  function dismissKeyboard(): void {
    latest.current.field.current?.blur();
    keyboard().dismiss();
  }
  const { transitions, isFocused, isHeld, isShownDuringTray } = useKeyboardTransitions(dismissKeyboard);
  function closeTray(): void {
    if (transitions.noteTrayClosed()) latestSetOpen.current(null);
  }
  const handoff = useComposerTrayKeyboardHandoff({
    visibleTrayOpen: tray !== null,
    visiblePickerOpen: isPicker,
    surfaceHeight: trayHeight,
    closeTray,
    focusInput: () => latest.current.field.current?.focus(),
    holdInputUntilKeyboardHidden: transitions.hold,
  });

  // Everything that these read is stable, or read through a ref.
  const [actions] = useState(() => {
    function close(): void {
      handoff.cancelKeyboardOpeningFromTray();
      closeTray();
      dismissKeyboard();
    }
    return {
      closeTray,
      dismissKeyboard,
      /** Closes the tray and the keyboard. */
      close,
      openKeyboard: () => latest.current.field.current?.focus(),
      openTray(name: string): void {
        if (!latest.current.hasTray(name)) return;
        handoff.cancelKeyboardOpeningFromTray();
        transitions.noteTrayOpened();
        handoff.beginTrayOpeningBehindKeyboard();
        latestSetOpen.current({ name, keyboardHeight: keyboardHeights.get() });
        dismissKeyboard();
      },
      /**
       * Call when the text field gains or loses focus. The keyboard replaces an open tray, unless that has only just
       * opened.
       */
      onFocusChange(isFocused: boolean): void {
        if (isFocused && handoff.isTrayOpeningBehindKeyboard()) {
          dismissKeyboard();
          return;
        }
        if (isFocused && !handoff.beginKeyboardOpeningFromTray()) closeTray();
        transitions.setFocused(isFocused);
      },
    };
  });

  const isTrayOpen = tray !== null;
  // An earlier panel may have opened the tray, and a change of channel closes it.
  useEffect(() => transitions.followTray(isTrayOpen), [transitions, isTrayOpen]);
  // Before the tray's own effects, which may move the focus.
  useLayoutEffect(() => {
    if (!isTrayOpen) return;
    const returnFocus = rememberFocus();
    const subscription = backButton().subscribe(() => {
      // After a rotation this handler is newer than that of a sheet above the tray, and is called first.
      if (!closeTopLayer()) actions.closeTray();
      return true;
    });
    return () => {
      subscription.remove();
      returnFocus();
    };
  }, [isTrayOpen, actions]);

  const isTyping = isFocused || isHeld;
  // On iOS, the surface makes room for the keyboard before that has risen.
  const isKeyboardUp = useKeyboardUp(isTrayOpen || handoff.hold !== null);
  const heldHeight = isKeyboardUp ? 0 : (handoff.hold?.surfaceHeight ?? 0);
  const surfaceHeight = isTrayOpen ? trayHeight : heldHeight;
  const isTrayAboveKeyboard = isShownDuringTray && !isHeld;
  return useMemo(
    () => ({
      ...actions,
      tray,
      isTyping,
      /** The height of the open tray, or of a closed one whose room is kept for the keyboard. */
      surfaceHeight,
      isTrayAboveKeyboard,
    }),
    [actions, tray, isTyping, surfaceHeight, isTrayAboveKeyboard],
  );
}

export type ChatInput = ReturnType<typeof useChatInput>;
