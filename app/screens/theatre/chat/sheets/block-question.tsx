import { buildChatIgnoreProps } from '#app/moderation/block';
import { usePlatformOrNull } from '#app/platform';
import { BlockCommandConfirmationDialog, useBlockConfirmation } from '../commands/runners';
import { useTheatreChatCoordinationContext } from '../room';

/** Asks whether to carry out the /block or /unblock that the viewer has typed. */
export function BlockQuestion() {
  const { viewer } = useTheatreChatCoordinationContext();
  const analytics = usePlatformOrNull()?.analytics;
  const confirmation = useBlockConfirmation({
    trackIgnore: (target) =>
      analytics?.track('chat_ignore_client', buildChatIgnoreProps('chat_command', viewer, target)),
  });
  return <BlockCommandConfirmationDialog {...confirmation} />;
}
