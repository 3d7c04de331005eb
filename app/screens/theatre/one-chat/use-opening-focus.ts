import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import type { ChatStore } from '#app/chat';
import { moveScreenReaderTo } from '#app/components';
import { accessibility, clock } from '#app/platform';
import type { FocusedLine } from '../chat/panel';

/** The list needs this long to measure its rows and jump to its end. */
const LIST_SETTLE_MS = 300;

/** Moves the screen reader to the newest line after mount: expanding removes the button that had the focus. */
export function useOpeningFocus(chatStore: ChatStore): FocusedLine | undefined {
  const ref = useRef<HostInstance>(null);
  const [focusedLine] = useState(() => {
    const newest = chatStore.getState().lines.at(-1);
    return newest && accessibility().get().isScreenReaderOn ? { line: newest.line, ref } : undefined;
  });
  useEffect(() => {
    if (!focusedLine) return;
    const timer = clock().setTimeout(() => ref.current && moveScreenReaderTo(ref.current), LIST_SETTLE_MS);
    return () => clock().clearTimeout(timer);
  }, [focusedLine]);
  return focusedLine;
}
