import { type RefObject, use, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { rememberFocus, useKeyboardUp } from '#app/components';
import {
  resolveLandscapeTrayHeight,
  resolvePickerLandscapeCompactHeight,
  useMeasurePortraitKeyboardHeight,
  usePortraitKeyboardHeightStoreApi,
  usePortraitTrayHeight,
} from '#app/components/trays';
import { createTimer, hasKeys, type KeyboardFrame, keyboard, useLatestRef } from '#app/platform';
import {
  type ChatTrayName,
  channelState,
  useChannelState,
  useCloseOnBack,
  useSetChannelState,
} from '#app/theatre-session';
import { useComposerTrayKeyboardHandoff } from './tray-keyboard-handoff';

interface ChatInputOptions {
  field: RefObject<{ focus(): void; blur(): void } | null>;
  /** Whether a tray of that name exists. */
  hasTray(name: string): name is ChatTrayName;
}

/** The open tray, with the keyboard's height when it opened. */
const openTray = channelState<{ name: ChatTrayName; startSurfaceHeight: number } | null>(null);

/** The channel's open tray, which outlives the panel that shows it. */
export function useTheatreChatTrayState() {
  const [chatTrayState, handleChatTrayChange] = useChannelState(openTray);
  return { chatTrayState, chatTrayOpen: chatTrayState !== null, handleChatTrayChange };
}

/** Returns what closes the channel's tray, also while the panel that shows it is hidden. */
export function useCloseTray(): () => void {
  const setOpen = useSetChannelState(openTray);
  return () => setOpen(null);
}

/** By now a keyboard has opened for the field, also on a slow phone. */
const KEYBOARD_WAIT_MS = 2000;

/** Whether the viewer types on a hardware keyboard. That shows once the field has the focus, and no keys have come up for it. */
function useHardwareKeyboard(isFocused: boolean): boolean {
  const [isUsed, setUsed] = useState(false);
  useEffect(() => {
    if (!isFocused) return;
    const look = (frame: KeyboardFrame | null) => setUsed(!hasKeys(frame));
    const timer = createTimer();
    timer.start(() => look(keyboard().metrics()), KEYBOARD_WAIT_MS);
    const subscription = keyboard().subscribe('didShow', look);
    return () => {
      timer.clear();
      subscription.remove();
    };
  }, [isFocused]);
  return isUsed;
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

  const { chatTrayState, chatTrayOpen, handleChatTrayChange } = useTheatreChatTrayState();
  const changeTray = useLatestRef(handleChatTrayChange);
  const tray = chatTrayState?.name ?? null;
  const isPicker = tray === 'emote';
  const resolveLandscapeHeight = isPicker ? resolvePickerLandscapeCompactHeight : resolveLandscapeTrayHeight;
  const portraitHeight = usePortraitTrayHeight(chatTrayState?.startSurfaceHeight);
  const inset = use(SafeAreaInsetsContext)?.bottom ?? 0;
  const trayHeight = isLandscape ? resolveLandscapeHeight(height) - inset : portraitHeight;

  function dismissKeyboard(): void {
    latest.current.field.current?.blur();
    keyboard().dismiss();
  }
  function closeTray(): void {
    if (handoff.noteTrayClosed()) changeTray.current(null);
  }
  const handoff = useComposerTrayKeyboardHandoff({
    visibleTrayOpen: chatTrayOpen,
    visiblePickerOpen: isPicker,
    surfaceHeight: trayHeight,
    closeTray,
    focusInput: () => latest.current.field.current?.focus(),
    dismissKeyboard,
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
        handoff.noteTrayOpened();
        changeTray.current({ name, startSurfaceHeight: keyboardHeights.get() });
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
        handoff.setFocused(isFocused);
      },
    };
  });

  const { followTray, hold, isFocused, keyboardOwner } = handoff;
  // An earlier panel may have opened the tray, and a change of channel closes it.
  useEffect(() => followTray(chatTrayOpen), [followTray, chatTrayOpen]);
  // Before the tray's own effects, which may move the focus.
  useLayoutEffect(() => (chatTrayOpen ? rememberFocus() : undefined), [chatTrayOpen]);
  useCloseOnBack(chatTrayOpen, actions.closeTray);

  const isTyping = isFocused || keyboardOwner === 'composer';
  const takesRoom = !useHardwareKeyboard(isFocused) && isTyping;
  // On iOS, the surface makes room for the keyboard before that has risen.
  const isKeyboardUp = useKeyboardUp(chatTrayOpen || hold !== null);
  const heldHeight = isKeyboardUp ? 0 : (hold?.surfaceHeight ?? 0);
  const surfaceHeight = chatTrayOpen ? trayHeight : heldHeight;
  const isTrayAboveKeyboard = keyboardOwner === 'tray';
  return useMemo(
    () => ({
      ...actions,
      tray,
      isTyping,
      /** Whether the viewer is typing on the screen, so that the keyboard needs the room of what is around chat. */
      takesRoom,
      /** The height of the open tray, or of a closed one whose room is kept for the keyboard. */
      surfaceHeight,
      isTrayAboveKeyboard,
      /** Whether the window is wider than it is high, so that an open tray leaves hardly any room. */
      isLandscape,
    }),
    [actions, tray, isTyping, takesRoom, surfaceHeight, isTrayAboveKeyboard, isLandscape],
  );
}

export type ChatInput = ReturnType<typeof useChatInput>;
