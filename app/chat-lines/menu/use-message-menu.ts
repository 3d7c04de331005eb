import { useCallback, useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { type ChatMessageEvent, isLocalEchoId } from '#app/chat';
import { useDeferUntilClosed, useMenuDismissal } from '#app/components';
import { formatDisplayName, useKeyedState, useViewerVisit } from '#app/platform';
import { messageEffectOf } from '../effects';
import { plainTextOf } from '../model/read-message';
import type { MessageMenuActions } from '../surroundings/host-context';
import type { ChatMessageActionMenuProps } from './types';

/**
 * One menu for all rows of a surface: `openMessageMenu` for its `ChatLineHost`, and the open menu's props. An action
 * that moves the focus goes through `deferUntilClosed`, because a closing menu returns the focus to its row.
 */
export function useMessageMenu(channelLogin: string, openThread?: (line: ChatMessageEvent) => void) {
  const { width } = useWindowDimensions();
  const visit = useViewerVisit();
  // Rotating moves the row away from its menu, another channel replaces the row, and its entries are the viewer's: any
  // change closes the menu.
  const [open, setOpen] = useKeyedState<{ line: ChatMessageEvent; actions: MessageMenuActions } | null>(
    `${channelLogin}:${width}:${visit}`,
    null,
  );
  useEffect(() => open?.actions.onClose, [open]);
  const openMessageMenu = useCallback(
    (line: ChatMessageEvent, actions: MessageMenuActions) => setOpen({ line, actions }),
    [setOpen],
  );
  const close = () => setOpen(null);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: open !== null, onClose: close });
  useMenuDismissal({ show: open !== null, onDismiss: onClosed });
  if (!open) return { openMessageMenu, deferUntilClosed, menu: null, line: null };

  const { line, actions } = open;
  const { onReply, reading } = actions;
  const menu: ChatMessageActionMenuProps = {
    visible: true,
    onClose: close,
    onDismiss: close,
    anchorRef: actions.anchorRef,
    displayName: formatDisplayName(line.user, line.displayName),
    messageText: plainTextOf(reading.whole),
    // A local echo has no server id to reply to yet.
    onReply: onReply && !isLocalEchoId(line.id) ? () => deferUntilClosed(onReply) : undefined,
    onOpenThread:
      openThread && (line.reply || line.hasReply)
        ? () => deferUntilClosed(() => openThread(line))
        : undefined,
    redacted: Boolean(line.deleted || line.hidden),
    gifPreview: reading.gif,
    hasMessageEffect: messageEffectOf(line) !== null,
  };
  return { openMessageMenu, deferUntilClosed, menu, line };
}
