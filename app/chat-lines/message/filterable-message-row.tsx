import { ChatLineHostContext } from '../surroundings/host-context';
import { useChatReader } from '../surroundings/revealed-messages';
import { ChatMessageRow, type ChatMessageRowProps } from './chat-message-row';

/** The row of a message that the viewer's filters may hide. Only such rows render again when the viewer reveals one. */
export const FilterableMessageRow = (props: ChatMessageRowProps) => (
  <ChatLineHostContext value={useChatReader()}>
    <ChatMessageRow {...props} />
  </ChatLineHostContext>
);
