import { useCallback, useEffect } from 'react';
import { useChatSelector } from '#app/chat';
import { useChannelBadges } from '#app/chat-lines';
import { lazyComponent, useOpenedOnce } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { channelState, useChannel, useSetChannelState } from '#app/theatre-session';
import {
  type ChatSettings,
  isVodeDerQueueable,
  SurfaceCrashNotice,
  useTheatreChatCoordinationContext,
} from '../room';
import { useHeldDecisions } from './use-held-decisions';

const VodeDerQueueSheet = lazyComponent(async () => (await import('#app/moderation/held')).VodeDerQueueSheet);

/** Whether the sheet of held messages is open. */
export const heldMessagesSheet = channelState(false);

export function useOpenHeldMessages(): () => void {
  const setOpen = useSetChannelState(heldMessagesSheet);
  return useCallback(() => setOpen(true), [setOpen]);
}

interface VodeDerQueueProps {
  open: boolean;
  onClose(): void;
  /** The moderator's chat settings. Their filters decide which held messages are queued. */
  visibility: ChatSettings;
}

function Queue({ open, onClose, visibility }: VodeDerQueueProps) {
  const { chatStore, standing, isModerator } = useTheatreChatCoordinationContext();
  const bridgeLines = useChatSelector(chatStore, (state) => state.bridgeLines);
  const { badgeRegistry } = useChannelBadges(useChannel().login);
  const { allowHeldMessage, denyHeldMessage } = useHeldDecisions();
  const hasLostRole = standing.settled && !isModerator;
  // Otherwise the sheet would open again by itself once the viewer gets the role back.
  useEffect(() => {
    if (open && hasLostRole) onClose();
  }, [open, hasLostRole, onClose]);
  return (
    <VodeDerQueueSheet
      visible={open && isModerator}
      onClose={onClose}
      messages={bridgeLines.flatMap(({ line }) =>
        line.type === 'vodeder' && isVodeDerQueueable(line, visibility) ? [line] : [],
      )}
      onAllow={allowHeldMessage}
      onDeny={denyHeldMessage}
      badgeRegistry={badgeRegistry}
    />
  );
}

/** The sheet of held messages. Loads when it is first opened. */
export function VodeDerQueue(props: VodeDerQueueProps) {
  if (!useOpenedOnce(props.open)) return null;
  return (
    <ErrorBoundary
      name="VodeDerQueue"
      resetKeys={[props.open]}
      fallback={props.open && <SurfaceCrashNotice onClose={props.onClose} />}
    >
      <Queue {...props} />
    </ErrorBoundary>
  );
}
