import { memo, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { type ChatEvent, isChatMessage } from '#app/chat';
import { AvailabilityWrapper } from '#app/telemetry';
import type { ChatLineProps, LineRenderers, LineSurface } from './line-renderers';
import { LowTrustChatHighlight } from './low-trust';
import { messageLines } from './message/message-lines';
import { eventLines, statusLines } from './notices';
import { useChatLineHost } from './surroundings/host-context';
import { useChatLineTap } from './surroundings/row-settings';

// Required, so that a kind of line without a renderer fails to compile.
const renderers: Required<LineRenderers> = { ...eventLines, ...statusLines, ...messageLines };

interface NoticeTapWrapperProps {
  line: ChatEvent;
  onNoticeTap(line: ChatEvent): boolean;
  children?: ReactNode;
}

/** Makes a whole event line pressable. Screen readers use the line's own actions. */
export function NoticeTapWrapper({ line, onNoticeTap, children }: NoticeTapWrapperProps) {
  const onTap = useChatLineTap();
  return (
    <Pressable
      accessible={false}
      focusable={false}
      onPress={() => {
        if (!onNoticeTap(line)) onTap?.();
      }}
      testID="chat-notice-tap"
    >
      {children}
    </Pressable>
  );
}

function ChatLineMemo(props: ChatLineProps) {
  const { line, onNoticeTap, accessibilityFocusRef } = props;
  const host = useChatLineHost();
  // Each renderer takes only its own kind of line, which the compiler can't match to `line.type`.
  const render = renderers[line.type] as ((event: ChatEvent, surface: LineSurface) => ReactNode) | undefined;
  // A newer service may send a kind that this app doesn't know.
  if (!render) return null;
  let element = render(line, { ...props, host });
  if (host.isCurrentUserModerator && isChatMessage(line)) {
    element = <LowTrustChatHighlight userId={line.userId}>{element}</LowTrustChatHighlight>;
  }
  if (line.type in eventLines) {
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
  if (!accessibilityFocusRef) return element;
  return (
    <View ref={accessibilityFocusRef} collapsable={false} tabIndex={-1}>
      {element}
    </View>
  );
}

/** One line of chat, of any kind. Re-renders only when a prop changes. */
export const ChatLine = memo(ChatLineMemo);
