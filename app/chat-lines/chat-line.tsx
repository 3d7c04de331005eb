import { memo, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { type ChatEvent, type ChatEventKind, isChatMessage } from '#app/chat';
import { AvailabilityWrapper } from '#app/telemetry';
import type { ChatLineProps, LineRenderers, LineSurface } from './line-renderers';
import { messageLines } from './message/message-lines';
import { eventLines } from './notices';
import { useChatLineHost } from './settings/host-context';

// Complete, or it doesn't compile: every kind is seen by viewers.
const renderers: Required<LineRenderers> = { ...eventLines, ...messageLines };

/** What the chat tells of itself: nobody taps on it, and whether it is there needs no watching. */
const QUIET_KINDS: ReadonlySet<ChatEventKind> = new Set([
  'chatconnected',
  'chatdisconnected',
  'chatreconnecting',
  'chatcleared',
  'liveseparator',
  'deletedcount',
  'info',
  'notice',
  'unbannotice',
  'vodederstatus',
  'moderatoraction',
  'slowmode',
  'followeronlymode',
  'emoteonlymode',
  'subonlymode',
  'r9kmode',
  'roommods',
  'sharedchat',
]);

const isEvent = (line: ChatEvent): boolean =>
  !isChatMessage(line) && line.type !== 'extensionmessage' && !QUIET_KINDS.has(line.type);

interface NoticeTapWrapperProps {
  line: ChatEvent;
  onNoticeTap(line: ChatEvent): boolean;
  children?: ReactNode;
}

/** Makes a whole event line something to tap. Screen readers have the actions of the line itself. */
export const NoticeTapWrapper = ({ line, onNoticeTap, children }: NoticeTapWrapperProps) => (
  <Pressable
    accessible={false}
    focusable={false}
    onPress={() => void onNoticeTap(line)}
    testID="chat-notice-tap"
  >
    {children}
  </Pressable>
);

function ChatLineMemo(props: ChatLineProps) {
  const { line, onNoticeTap, accessibilityFocusRef } = props;
  const host = useChatLineHost();
  // Each kind only ever meets its own lines.
  const render = renderers[line.type] as ((event: ChatEvent, surface: LineSurface) => ReactNode) | undefined;
  // A newer service may have told of something that this app doesn't know.
  if (!render) return null;
  let element = render(line, { ...props, host });
  if (isEvent(line)) {
    element = (
      <AvailabilityWrapper name={`chat_${line.type}_line`} feature="chat_notice_line" category="chat_line">
        {element}
      </AvailabilityWrapper>
    );
    if (onNoticeTap) {
      element = (
        <NoticeTapWrapper line={line} onNoticeTap={onNoticeTap}>
          {element}
        </NoticeTapWrapper>
      );
    }
  }
  return accessibilityFocusRef ? <View ref={accessibilityFocusRef}>{element}</View> : element;
}

/** One line of chat, whatever its kind. It is drawn anew only when a property changes. */
export const ChatLine = memo(ChatLineMemo);
