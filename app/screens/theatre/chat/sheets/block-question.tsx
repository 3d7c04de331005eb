import { buildChatIgnoreProps } from '#app/moderation/block';
import { useTrack } from '#app/platform';
import { BlockCommandConfirmationDialog, useBlockConfirmation } from '../commands/runners';
import { useTheatreChatCoordinationContext } from '../room';

/** Asks whether to carry out the /block or /unblock that the viewer has typed. */
export function BlockQuestion() {
  const { viewer } = useTheatreChatCoordinationContext();
  const track = useTrack();
  const confirmation = useBlockConfirmation({
    trackIgnore: (target) =>
      track('chat_ignore_client', buildChatIgnoreProps('chat_command', viewer, target)),
  });
  return <BlockCommandConfirmationDialog {...confirmation} />;
}
