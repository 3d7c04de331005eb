/*
 * Mounts a working chat page whose data comes from a server over GraphQL and pubsub. One session,
 * made from the token in the address, serves the GraphQL client, the push client and the test
 * platform. The ports and the host must be installed before the app's modules load, hence the
 * dynamic imports. `Chat` looks up the channel's id, hands it to the hooks around the store, and
 * draws the store's lines in one of two lists, while text from `Composer` goes back through the
 * store's `send`.
 */
import '../../browser/fonts.css';
import { ApolloProvider, useQuery } from '@apollo/client/react';
import { type ReactNode, type RefObject, useCallback, useRef, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { IntlProvider } from 'react-intl';
import { FlatList, TextInput, type TextInputInstance, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { BehaviorSubject } from 'rxjs';
import type { ChatEvent, ChatStore } from '#app/chat';
import { installBrowserHost } from '../../browser/host';
import { installBrowserPorts } from '../../browser/ports';

/**
 * A channel's chat alone: /test/stage/chat.html?channel=orla&login=me&token=viewer-token&keyboard. `fade`, `inset` and
 * `bottom` are the transcript's options of that kind; `plain` shows the lines in a plain list, to compare.
 */
installBrowserPorts();
installBrowserHost();

/**
 * Static imports are evaluated before the first statement of a module, and so before the two
 * installs above. What needs the ports is therefore awaited here. The `import type` lines are
 * erased and load nothing.
 */
const { Button, ThemeProvider } = await import('#app/components');
const { PortraitKeyboardHeightProvider } = await import('#app/components/trays');
const { createGraphQLClient, PUBLIC_CLIENT_ID } = await import('#app/graphql');
const { PlatformProvider } = await import('#app/platform');
const { PubsubClientProvider, TolvarClient } = await import('#app/pubsub');
const { AuthProvider, AuthSession } = await import('#app/session');
const { ChannelProvider } = await import('#app/theatre-session');
const {
  CHAT_DELAY_QUERY,
  ChatConnectingTray,
  ChatMessageList,
  InputSurfaceProvider,
  TraySlot,
  useChatConnectionState,
  useChatHistory,
  useChatInput,
  useInjectSendChatMessage,
  useTheatreChatStore,
} = await import('#app/screens/theatre/chat');
const { ChatBadgesLoadingProvider, ChatLine, useChannelBadges } = await import('#app/chat-lines');
const { useChatSelector } = await import('#app/chat');
const { createTestPlatform } = await import('../kit/platform');
const { testChannel, userOf } = await import('../kit/world');

const query = new URLSearchParams(location.search);
const channelLogin = query.get('channel') ?? 'orla';
const login = query.get('login') ?? undefined;
/**
 * The token comes from the address at each load and is not kept, since `save` does nothing.
 */
const session = new AuthSession({ load: () => query.get('token'), save() {} });
const client = createGraphQLClient({ credentials: { getToken: session.getToken }, onTiming() {} });
/**
 * The GraphQL client gets a function to ask for the token. This one gets a subject that holds the
 * token of this moment, and nothing here sends it a later one.
 */
const push = new TolvarClient({
  clientId: PUBLIC_CLIENT_ID,
  delegatorClientId: PUBLIC_CLIENT_ID,
  kavel: { track() {} },
  logger: { updateSessionId() {}, debug() {}, error: console.error },
  authToken$: new BehaviorSubject(session.getToken()),
});
/**
 * Whether the viewer is logged in comes from the session, which knows only the token. `login`
 * merely adds a name, so login=me without a token is not enough to send.
 */
const { platform } = createTestPlatform({ session: { isLoggedIn: session.isLoggedIn(), login } });

/**
 * Asks the server to disturb the chat. `input` is spread last, so a `channel` in it would win over
 * the page's. Nobody waits for the answer.
 */
const control = (name: string, input: object) =>
  void fetch(`/control/${name}`, {
    method: 'POST',
    body: JSON.stringify({ channel: channelLogin, ...input }),
  });

interface ComposerProps {
  /** Whether messages go over GraphQL, as in the theatre: the channel's id has loaded. */
  isReady: boolean;
  /**
   * `Chat` hands the same ref to `useChatInput`, so that hook and this composer share one field.
   */
  field: RefObject<TextInputInstance | null>;
  input: ReturnType<typeof useChatInput>;
  send(text: string): void;
}

/** A minimal composer: a field, and an empty tray that shares its space with the keyboard. */
function Composer({ isReady, field, input, send }: ComposerProps) {
  const [text, setText] = useState('');
  return (
    <>
      <View testID="composer" style={{ flexDirection: 'row', gap: 8, padding: 8 }}>
        <TextInput
          ref={field}
          value={text}
          editable={isReady}
          placeholder="Say something"
          style={{ flex: 1, padding: 8, borderRadius: 8, backgroundColor: '#2b2833', color: '#fff' }}
          onChangeText={setText}
          onFocus={() => input.onFocusChange(true)}
          onBlur={() => input.onFocusChange(false)}
          onSubmitEditing={() => {
            send(text);
            setText('');
          }}
        />
        <Button size="small" onPress={() => (input.tray ? input.closeTray() : input.openTray('emote'))}>
          Tray
        </Button>
      </View>
      <TraySlot surfaceHeight={input.surfaceHeight} isAboveKeyboard={input.isTrayAboveKeyboard} />
    </>
  );
}

type RenderLine = (line: ChatEvent) => ReactNode;

/**
 * Draws lines with the same `renderLine` as the transcript, but without its fade, inset or hiding.
 * It jumps to the end whenever the size of the content changes, even if the reader has scrolled
 * up.
 */
function PlainList({ chatStore, renderLine }: { chatStore: ChatStore; renderLine: RenderLine }) {
  const list = useRef<FlatList>(null);
  const lines = useChatSelector(chatStore, (state) => state.lines);
  return (
    <FlatList
      ref={list}
      testID="chat-message-list"
      data={lines}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => <>{renderLine(item.line)}</>}
      onContentSizeChange={() => list.current?.scrollToEnd({ animated: false })}
    />
  );
}

function Chat() {
  const [hidden, setHidden] = useState(false);
  const field = useRef<TextInputInstance>(null);
  const input = useChatInput({ field, hasTray: (name) => name === 'emote' });
  const { data } = useQuery(CHAT_DELAY_QUERY, { variables: { channelLogin } });
  // Undefined until the query has answered, and also when it finds no user. The hooks below run
  // with that, and the composer stays locked, so nobody can type a message before the id is known.
  const channelID = data?.user?.id;
  const chatStore = useTheatreChatStore({ channelLogin, channelID, currentUserLogin: login });
  useInjectSendChatMessage({ chatStore, channelID, canSend: session.isLoggedIn() });
  useChatHistory({ chatStore, channelLogin, channelID, isLoggedIn: session.isLoggedIn() });
  const { badgeRegistry, isLoading } = useChannelBadges(channelLogin);
  // Keeps its identity until the badges or their loading state change, so opening a tray or
  // pressing Hide doesn't give the list a new renderer. `login` is no dependency because it is a
  // constant of the module.
  const renderLine = useCallback<RenderLine>(
    (line) => (
      <div data-testid="stage-line">
        <ChatBadgesLoadingProvider value={isLoading}>
          <ChatLine line={line} badgeRegistry={badgeRegistry} currentUserLogin={login} />
        </ChatBadgesLoadingProvider>
      </div>
    ),
    [badgeRegistry, isLoading],
  );
  const { disconnectedSettled } = useChatConnectionState(chatStore);
  Object.assign(globalThis, { chatStore });
  // `hidden` lives here because two sides change it: the Hide button toggles it, and the
  // transcript's `onShowChat` clears it. `fade` and `inset` are 0 when absent, while `plain` and
  // `bottom` count by presence, so even bottom=0 turns that option on.
  return (
    <InputSurfaceProvider
      enabled
      composerBottomInset={0}
      trayOpen={input.tray !== null}
      inputFocused={input.isTyping}
    >
      <View style={{ flex: 1 }}>
        {query.has('plain') ? (
          <PlainList chatStore={chatStore} renderLine={renderLine} />
        ) : (
          <ChatMessageList
            chatStore={chatStore}
            channelID={channelID}
            renderLine={renderLine}
            hidden={hidden}
            onShowChat={() => setHidden(false)}
            topFadeLength={Number(query.get('fade') ?? 0)}
            viewportInset={Number(query.get('inset') ?? 0)}
            bottomAnchored={query.has('bottom')}
          />
        )}
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 8 }}>
          <Button size="small" onPress={() => control('chat-flood', { rate: 50, seconds: 20 })}>
            Flood
          </Button>
          <Button size="small" onPress={() => control('chat-drop', {})}>
            Drop
          </Button>
          <Button size="small" onPress={() => setHidden(!hidden)}>
            Hide
          </Button>
        </View>
        {disconnectedSettled && <ChatConnectingTray />}
        <Composer
          isReady={channelID !== undefined}
          field={field}
          input={input}
          send={(text) => void chatStore.getState().send(text)}
        />
      </View>
    </InputSurfaceProvider>
  );
}

// The session and both clients are made outside React, so a re-render can't replace them.
// `ChannelProvider` gets a channel built from the login alone, without waiting for the id that
// `Chat` loads.
createRoot(document.getElementById('root') as HTMLElement).render(
  <PlatformProvider services={platform}>
    <AuthProvider session={session} clientId="stage">
      <ApolloProvider client={client}>
        <IntlProvider locale="en">
          <PubsubClientProvider client={push}>
            <ThemeProvider>
              <SafeAreaProvider style={{ flex: 1 }}>
                <ChannelProvider value={testChannel(userOf(channelLogin))}>
                  <PortraitKeyboardHeightProvider>
                    <Chat />
                  </PortraitKeyboardHeightProvider>
                </ChannelProvider>
              </SafeAreaProvider>
            </ThemeProvider>
          </PubsubClientProvider>
        </IntlProvider>
      </ApolloProvider>
    </AuthProvider>
  </PlatformProvider>,
);
