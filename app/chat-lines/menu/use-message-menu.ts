import { useCallback, useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { type ChatMessageEvent, isLocalEchoId } from '#app/chat';
import { clock, useKeyedState } from '#app/platform';
import { messageEffectOf } from '../effects';
import type { MessageMenuActions } from '../settings/host-context';
import { useChatDisplaySettings } from '../settings/row-settings';
import type { ChatMessageActionMenuProps } from './types';

/** A closing menu takes the focus with it, so an action that moves the focus waits a frame. */
const afterClosing = (action: () => void) => () => void clock().requestFrame(action);

/** One menu for all rows of a surface: `openMessageMenu` for its `ChatLineHost`, and the open menu's props. */
export function useMessageMenu(openThread?: (line: ChatMessageEvent) => void) {
  // Rotating moves the row away from its menu, so it closes the menu.
  const [open, setOpen] = useKeyedState<{ line: ChatMessageEvent; actions: MessageMenuActions } | null>(
    useWindowDimensions().width,
    null,
  );
  useEffect(() => open?.actions.onClose, [open]);
  const openMessageMenu = useCallback(
    (line: ChatMessageEvent, actions: MessageMenuActions) => setOpen({ line, actions }),
    [setOpen],
  );
  const { showsGifs } = useChatDisplaySettings();
  if (!open) return { openMessageMenu, menu: null, line: null };

  const { line, actions } = open;
  const close = () => setOpen(null);
  const menu: ChatMessageActionMenuProps = {
    visible: true,
    onClose: close,
    onDismiss: close,
    anchorRef: actions.anchorRef,
    displayName: line.displayName || line.user,
    messageText: line.body,
    // A local echo has no server id to reply to yet.
    onReply: actions.onReply && !isLocalEchoId(line.id) ? afterClosing(actions.onReply) : undefined,
    onOpenThread:
      openThread && (line.reply || line.hasReply) ? afterClosing(() => openThread(line)) : undefined,
    redacted: Boolean(line.deleted || line.hidden),
    gifPreview: showsGifs ? line.gif : undefined,
    hasMessageEffect: messageEffectOf(line) !== null,
  };
  return { openMessageMenu, menu, line };
}
