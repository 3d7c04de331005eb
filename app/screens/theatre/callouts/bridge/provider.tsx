import { createContext, type ReactNode, useContext, useEffect, useLayoutEffect, useState } from 'react';
import { CalloutReopenContext } from '#app/chat-lines';
import { useTrack } from '#app/platform';
import { type ChatHandle, useChannel, useChatHandle, useShowChatForComposer } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { type CalloutChatBridge, type CalloutHost, createCalloutChatBridge } from './bridge';
import { useCalloutChannelKey, useCalloutQueueSession } from './session';

function createSlot() {
  const host: { current: CalloutHost | null } = { current: null };
  return { host, bridge: createCalloutChatBridge(() => host.current) };
}

const BridgeContext = createContext<ReturnType<typeof createSlot> | null>(null);

/** Holds the callout queue and its bridge to chat for as long as the theatre is mounted. */
export function CalloutBridgeProvider({ children }: { children?: ReactNode }) {
  useCalloutQueueSession();
  const [slot] = useState(createSlot);
  return (
    <BridgeContext value={slot}>
      <CalloutReopenContext value={slot.bridge.calloutReopenValue}>{children}</CalloutReopenContext>
    </BridgeContext>
  );
}

function useSlot() {
  const slot = useContext(BridgeContext);
  if (!slot) throw new Error('useCalloutChatBridge must be used within a CalloutBridgeProvider');
  return slot;
}

/** The bridge never changes. It reaches chat only while `useServeCalloutChatBridge` is mounted. */
export const useCalloutChatBridge = (): CalloutChatBridge => useSlot().bridge;

/** Connects the bridge to the channel and its chat. Brings back a hidden chat for a button that needs the composer. */
export function useServeCalloutChatBridge(): void {
  const { host, bridge } = useSlot();
  const channel = useChannel();
  const channelKey = useCalloutChannelKey();
  useLayoutEffect(() => bridge.enterChat(channelKey), [bridge, channelKey]);
  const chat = useChatHandle();
  const track = useTrack();
  const [waiting, setWaiting] = useState<{ login: string; run(chat: ChatHandle): void } | null>(null);
  const { handoff } = useLiveTheatre('layout');
  const hasComposer = useShowChatForComposer(waiting, handoff.enterTempColumnChatForKeyboard);
  useEffect(() => {
    if (!waiting || !hasComposer) return;
    setWaiting(null);
    if (waiting.login === channel.login) waiting.run(chat);
  }, [waiting, hasComposer, chat, channel.login]);

  useLayoutEffect(() => {
    host.current = {
      channel,
      track,
      pushLine: chat.pushLine,
      withComposer(run) {
        if (hasComposer) return run(chat);
        setWaiting({ login: channel.login, run });
      },
    };
    return () => {
      host.current = null;
    };
  });
}
