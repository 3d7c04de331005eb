import { createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react';
import type { ChatEvent } from '#app/chat';
import { createListeners, useLatestRef } from '#app/platform';
import { type TheatreChatSettings, TheatreChatSettingsContext } from './feature-contexts';

export type ChatTrayName = 'emote' | 'points' | 'cheer';

/** Sends an ordinary chat message. Resolves with whether it was delivered. */
export type SendToChat = (text: string) => Promise<boolean>;

/** Content above the chat's text field that receives the next sent text in place of chat. */
export interface MessageTray {
  /** Each has a text of its own. That of a "reward" begins with the viewer's draft. Only "resub" may send none. */
  kind: 'reward' | 'resub' | 'share';
  /** The text that a share starts with. */
  preparedText?: string;
  /** Rendered above the field. It brings its own way to cancel, by `closeMessageTray`. */
  content: ReactNode;
  placeholder?: string;
  /** Whether the reward lets the viewer write in subscribers-only mode. */
  bypassesSubsOnly?: boolean;
  /** Whether the tray explains a failed share itself, so that the composer shows no snackbar of its own. */
  reportsFailure?: boolean;
  /**
   * Called with the sent text. Resolving with true closes the tray; otherwise the text returns to the field. "refused"
   * closes it too, and the next tray of its kind gets the text. "already-shared" tells the viewer so.
   */
  onSend(text: string, sendToChat: SendToChat): Promise<boolean | 'refused' | 'already-shared'>;
  /** Called when the tray is closed or replaced without a send. */
  onDismiss?(): void;
}

/** The chat panel's functions, for features that can't import it. A call does nothing while no panel serves it. */
export interface ChatHandle {
  /** Appends to the text in the field. An open message tray makes way for a cheer, which is appended to the draft. */
  insertText(text: string): void;
  /** Removes what the draft ends with: an emote, or a character. */
  backspace(): void;
  openTray(name: ChatTrayName): void;
  closeTray(): void;
  /** Replaces the message tray that is open. */
  openMessageTray(tray: MessageTray): void;
  closeMessageTray(): void;
  /** Pass the id wherever it is known: the login may be somebody else's by now. */
  openViewerCard(login: string, userId?: string): void;
  openSettings(): void;
  /** Adds a line that only this viewer sees. */
  pushLine(line: ChatEvent): void;
  focusComposer(): void;
  /** Sends the draft, as the composer's button does. */
  submitComposer(): void;
  dismissComposerKeyboard(): void;
}

type Target = { readonly current: Partial<ChatHandle> };

function createChatHandle() {
  const targets: Target[] = [];
  const listeners = createListeners();
  // The newest target wins: a panel that replaces another may mount before the other unmounts.
  const find = <Name extends keyof ChatHandle>(name: Name) =>
    targets.findLast(({ current }) => current[name])?.current[name];
  const handle: ChatHandle = {
    insertText: (text) => find('insertText')?.(text),
    backspace: () => find('backspace')?.(),
    openTray: (name) => find('openTray')?.(name),
    closeTray: () => find('closeTray')?.(),
    openMessageTray: (tray) => find('openMessageTray')?.(tray),
    closeMessageTray: () => find('closeMessageTray')?.(),
    openViewerCard: (login, userId) => find('openViewerCard')?.(login, userId),
    openSettings: () => find('openSettings')?.(),
    pushLine: (line) => find('pushLine')?.(line),
    focusComposer: () => find('focusComposer')?.(),
    submitComposer: () => find('submitComposer')?.(),
    dismissComposerKeyboard: () => find('dismissComposerKeyboard')?.(),
  };
  function serve(target: Target): () => void {
    targets.push(target);
    listeners.notify();
    return () => {
      targets.splice(targets.indexOf(target), 1);
      listeners.notify();
    };
  }
  const subscribe = (listener: () => void) => listeners.add(listener).remove;
  const canOpenSettings = () => find('openSettings') !== undefined;
  const hasComposer = () => find('insertText') !== undefined;
  const receivesChat = () => find('pushLine') !== undefined;
  const settings: TheatreChatSettings = {
    registerOpenChatSettings: (openSettings) => serve({ current: { openSettings } }),
  };
  return { handle, serve, settings, subscribe, canOpenSettings, hasComposer, receivesChat };
}

const ChatHandleContext = createContext<ReturnType<typeof createChatHandle> | null>(null);

/** Goes above the chat panel and everything that calls it. */
export function ChatHandleProvider({ children }: { children?: ReactNode }) {
  const [value] = useState(createChatHandle);
  return (
    <ChatHandleContext value={value}>
      <TheatreChatSettingsContext value={value.settings}>{children}</TheatreChatSettingsContext>
    </ChatHandleContext>
  );
}

function useChatHandleContext() {
  const value = useContext(ChatHandleContext);
  if (!value) throw new Error('useChatHandle must be used within a ChatHandleProvider');
  return value;
}

/** The calls into the mounted chat panel. The handle and its functions never change. */
export const useChatHandle = (): ChatHandle => useChatHandleContext().handle;

/** Whether a chat panel is mounted that serves `openSettings`. */
export function useCanOpenChatSettings(): boolean {
  const { subscribe, canOpenSettings } = useChatHandleContext();
  return useSyncExternalStore(subscribe, canOpenSettings);
}

/** Whether a chat panel is shown, so that calls to its composer and trays arrive. */
export function useHasComposer(): boolean {
  const { subscribe, hasComposer } = useChatHandleContext();
  return useSyncExternalStore(subscribe, hasComposer);
}

/** Whether the channel's chat is being received, also while it lies over the video or is hidden. */
export function useReceivesChat(): boolean {
  const { subscribe, receivesChat } = useChatHandleContext();
  return useSyncExternalStore(subscribe, receivesChat);
}

/**
 * Calls `showChat` when a request needs the composer of a chat that is hidden. `request` is null while there is none.
 * Returns whether the composer is there.
 */
export function useShowChatForComposer(request: object | string | null, showChat: () => void): boolean {
  const hasComposer = useHasComposer();
  const latestShowChat = useLatestRef(showChat);
  useEffect(() => {
    if (request !== null && !hasComposer) latestShowChat.current();
  }, [request, hasComposer, latestShowChat]);
  return hasComposer;
}

/** Serves some calls of the chat handle while the component is mounted. The functions need not be stable. */
export function useServeChatHandle(calls: Partial<ChatHandle>): void {
  const serve = useContext(ChatHandleContext)?.serve;
  const target = useLatestRef(calls);
  useEffect(() => serve?.(target), [serve, target]);
}
