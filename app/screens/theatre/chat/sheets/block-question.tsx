import { buildChatIgnoreProps } from '#app/moderation/block';
import { usePlatformOrNull } from '#app/platform';
import { BlockCommandConfirmationDialog, useBlockCommands } from '../commands/runners';
import { useTheatreChatCoordinationContext } from '../room';

/** Asks whether to carry out the /block or /unblock that the viewer has typed. */
export function BlockQuestion() {
  const { viewer } = useTheatreChatCoordinationContext();
  const analytics = usePlatformOrNull()?.analytics;
  const { pendingConfirmation, confirmPending, cancelPending } = useBlockCommands({
    trackIgnore: (target) =>
      analytics?.track('chat_ignore_client', buildChatIgnoreProps('chat_command', viewer, target)),
  });
  return (
    <BlockCommandConfirmationDialog
      pending={pendingConfirmation}
      onConfirm={confirmPending}
      onCancel={cancelPending}
    />
  );
}
