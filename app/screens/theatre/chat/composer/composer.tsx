import {
  type ReactNode,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, type TextInput, View } from 'react-native';
import type { ChatReplyDetails } from '../../../../chat';
import {
  Button,
  borderWidth,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  IconLock,
  radii,
  spacing,
  useSnackbar,
  useTheme,
} from '../../../../components';
import { type AnalyticsClient, useLatestRef, usePlatformOrNull } from '../../../../platform';
import { usePlayerTrackingStoreContextOrNull } from '../../../../player';
import type { TheatreLayoutMode } from '../../contracts';
import {
  type AutocompleteProvider,
  AutocompleteTextInput,
  InputLineText,
  KEEP_FOCUS,
  usePendingMentionStore,
} from '../autocomplete';
import { useClaimComposerKeyboard, useKeyboardDismissGuard } from '../input';
import { type ReplyTarget, resolveMessageTray } from '../lines';
import { defineMessages } from '../lines/messages';
import type { GateRequest } from '../restrictions';
import { autocompleteTrayRoom, ChatAutocompleteTray } from './autocomplete-tray';
import { useChatDraftStore } from './draft-store';
import { ReplyBanner } from './reply-banner';
import { SendButton } from './send-button';
import {
  type ChatCommandActions,
  type ChatCommandHelp,
  type ComposerCheering,
  type SendAnswer,
  type SendSituation,
  sendDraft,
} from './send-handler';
import { useChatComposerAutocomplete } from './use-composer-autocomplete';

/** What the service takes in one message. */
export const MAX_MESSAGE_LENGTH = 500;
/** From here on the viewer sees how much is left. */
const COUNTED_REST = 50;

const messages = defineMessages({
  placeholder: { id: 'Composer.placeholder', defaultMessage: 'Send a message' },
  reply: { id: 'Composer.reply', defaultMessage: 'Write a reply' },
  logIn: { id: 'Composer.logIn', defaultMessage: 'Log in to chat' },
  tooLong: { id: 'Composer.tooLong', defaultMessage: 'A message can have {max} characters.' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    composer: {
      gap: spacing.s0050,
      paddingHorizontal: spacing.s0150,
      paddingVertical: spacing.s0100,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderBase,
    },
    hidden: { display: 'none' },
    matches: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end' },
    row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.s0100 },
    field: {
      flex: 1,
      justifyContent: 'center',
      minHeight: 40,
      paddingHorizontal: spacing.s0050,
      borderWidth: borderWidth.default,
      borderColor: colors.backgroundAlt2,
      borderRadius: radii.extraExtraLarge,
      backgroundColor: colors.backgroundAlt2,
    },
    focused: { borderColor: colors.borderBrand },
    closed: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-start',
      gap: spacing.s0075,
      paddingHorizontal: spacing.s0150,
      paddingVertical: spacing.s0075,
    },
    closedText: { flexShrink: 1 },
    rest: { alignSelf: 'flex-end', paddingEnd: spacing.s0100, paddingBottom: spacing.s0050 },
  }),
);

export interface ComposerHandle {
  /** Writes at the end of the draft. */
  insertText(text: string): void;
  submit(): void;
  focus(): void;
  blur(): void;
}

export interface ComposerProps {
  channelLogin: string;
  channelID: string | null | undefined;
  layoutMode: TheatreLayoutMode;
  /** The viewer is signed in. */
  canSend: boolean;
  connected: boolean;
  viewer: SendSituation['viewer'];
  subsOnly: boolean;
  providers: readonly AutocompleteProvider[];
  commandActions: ChatCommandActions;
  commandHelp: ChatCommandHelp;
  cheering?: ComposerCheering | null;
  getEmotePickerSID?(): string;

  /** In place of "Send a message". */
  placeholder?: string | null;
  /** While given, nobody can write: a tap on the field asks here. */
  onPressClosed?: (() => void) | null;
  waitEndsAtMs?: number | null;
  /** Stands above the field. */
  notice?: ReactNode;
  reply?: { target: ReplyTarget; preview: ReactNode; onCancel(): void } | null;

  /** Out of sight; it keeps what was written. */
  isHidden?: boolean;
  isChatHidden?: boolean;
  restoreChat?(): void;
  setUsernameColor?(color: string): void;
  checkSendGate(request: GateRequest): boolean;
  send(text: string, reply?: ChatReplyDetails): SendAnswer;
  onSent?(text: string, kind: 'message' | 'cheer'): void;
  /** A text that nobody got is in the field again; this is whom it answered. */
  onReplyRestored?(target: ReplyTarget): void;
  onRequireLogin?(): void;
  onSendWhileDisconnected?(): void;
  onFocusChange?(isFocused: boolean): void;
  ref?: Ref<ComposerHandle>;
}

const nothing = () => {};
const noAnalytics: Pick<AnalyticsClient, 'track'> = { track: nothing };

/** One line for the viewer's own words. It grows with them, and keeps them until they have gone out. */
export function Composer(props: ComposerProps) {
  const {
    channelLogin,
    layoutMode,
    canSend,
    providers,
    placeholder,
    waitEndsAtMs = null,
    notice,
    reply,
  } = props;
  const { onPressClosed, ref } = props;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const theme = useTheme();
  const styles = stylesOf(theme);
  const analytics = usePlatformOrNull()?.analytics ?? noAnalytics;
  const tracking = usePlayerTrackingStoreContextOrNull();
  const input = useRef<TextInput>(null);
  const [isFocused, setFocused] = useState(false);
  const [height, setHeight] = useState(0);

  const [draft, setDraftState] = useState(() => useChatDraftStore.getState().peek(channelLogin));
  // A message is one line: what is pasted is made one too.
  const setDraft = useCallback((text: string) => setDraftState(text.replace(/[\r\n]+/g, ' ')), []);
  const length = [...draft].length;

  const latest = useLatestRef({ ...props, draft, analytics });
  useEffect(
    () => () => useChatDraftStore.getState().park(channelLogin, latest.current.draft),
    [channelLogin, latest],
  );

  const [actions] = useState(() => ({
    clearDraft: () => setDraft(''),
    onDropped(text: string, target: ReplyTarget | null) {
      // What the viewer writes by now is worth more. The chat says what became of the other.
      if (latest.current.draft !== '') return;
      setDraft(text);
      if (target) latest.current.onReplyRestored?.(target);
    },
    onRequireLogin() {
      const { draft, channelLogin, onRequireLogin } = latest.current;
      useChatDraftStore.getState().park(channelLogin, draft);
      onRequireLogin?.();
    },
  }));

  const { handleSendPress, handleSubmitEditing, ...completion } = useChatComposerAutocomplete({
    draft,
    setDraft,
    providers,
    channelLogin,
    analytics,
    inputBlocked: Boolean(onPressClosed),
    onSend(sendAction) {
      if (length > MAX_MESSAGE_LENGTH) {
        const message = formatMessage(messages.tooLong, { max: MAX_MESSAGE_LENGTH });
        addSnackbar({ message, type: 'error', fullWidth: true, duration: 3000 });
        return;
      }
      const replyTarget = reply?.target ?? null;
      sendDraft(
        {
          ...props,
          ...actions,
          draft,
          replyTarget,
          messageTray: resolveMessageTray({
            hasInputReward: false,
            isThreadOpen: false,
            hasReplyTarget: replyTarget !== null,
            hasResubShare: false,
          }),
          cheering: props.cheering ?? null,
          isChatHidden: props.isChatHidden ?? false,
          restoreChat: props.restoreChat ?? nothing,
          setUsernameColor: props.setUsernameColor ?? nothing,
          facts: {
            channelID: props.channelID,
            channelLogin,
            layoutMode,
            isReply: replyTarget !== null,
            subOnlyMode: props.subsOnly,
            emotePickerSID: props.getEmotePickerSID?.() ?? '',
            video: tracking?.get(),
          },
          track: analytics.track,
        },
        sendAction,
      );
    },
  });

  const changeFocus = (next: boolean) => {
    if (next === isFocused) return;
    setFocused(next);
    props.onFocusChange?.(next);
  };
  const claimKeyboard = useClaimComposerKeyboard();
  useKeyboardDismissGuard({
    isPortrait: layoutMode === 'portrait',
    isInputActive: () => input.current?.isFocused() ?? false,
    onDismiss: () => input.current?.blur(),
  });

  const focus = useCallback(() => {
    claimKeyboard();
    input.current?.focus();
  }, [claimKeyboard]);
  const insertText = useCallback(
    (text: string) => {
      const { draft } = latest.current;
      setDraft(draft === '' || draft.endsWith(' ') ? draft + text : `${draft} ${text}`);
      focus();
    },
    [latest, setDraft, focus],
  );
  useImperativeHandle(
    ref,
    () => ({ insertText, submit: handleSendPress, focus, blur: () => input.current?.blur() }),
    [insertText, handleSendPress, focus],
  );
  const pendingMention = usePendingMentionStore((state) => state.pendingMention);
  useEffect(() => {
    const name = pendingMention && usePendingMentionStore.getState().consumePendingMention();
    if (name) insertText(`@${name} `);
  }, [pendingMention, insertText]);

  // Who was signed out while writing still sees what they wrote.
  if (!canSend && draft === '' && !isFocused) {
    return (
      <View style={[styles.composer, props.isHidden && styles.hidden]} testID="composer">
        {notice}
        <Button variant="secondary" fullWidth onPress={props.onRequireLogin} testID="composer-log-in">
          {formatMessage(messages.logIn)}
        </Button>
      </View>
    );
  }

  const hint = placeholder ?? formatMessage(reply ? messages.reply : messages.placeholder);
  const rest = MAX_MESSAGE_LENGTH - length;
  return (
    <>
      {completion.matches && (
        <View style={[styles.matches, { bottom: height }]} pointerEvents="box-none" {...KEEP_FOCUS}>
          <View
            pointerEvents="box-none"
            style={{ height: autocompleteTrayRoom(completion.matches), maxHeight: '100%' }}
          >
            <ChatAutocompleteTray matches={completion.matches} onMatchSelect={completion.onMatchSelect} />
          </View>
        </View>
      )}
      <View
        style={[styles.composer, props.isHidden && styles.hidden]}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        testID="composer"
      >
        {notice}
        {reply && <ReplyBanner {...reply} />}
        <View style={styles.row}>
          {onPressClosed ? (
            <CoreInteractive
              style={[styles.field, styles.closed]}
              onPress={onPressClosed}
              accessibilityLabel={hint}
              testID="composer-closed"
            >
              {placeholder && <IconLock size={16} fillColor="textAlt2" />}
              <View style={styles.closedText}>
                <InputLineText color={draft ? theme.colors.textBase : theme.colors.textAlt2}>
                  {draft || hint}
                </InputLineText>
              </View>
            </CoreInteractive>
          ) : (
            <View style={[styles.field, isFocused && styles.focused]}>
              <AutocompleteTextInput
                ref={input}
                value={draft}
                onChange={completion.onDraftChange}
                forcedSelection={completion.forcedSelection}
                onSubmit={handleSubmitEditing}
                placeholder={hint}
                collapsed={!isFocused}
                onFocus={() => changeFocus(true)}
                onBlur={() => {
                  completion.handleInputBlur();
                  changeFocus(false);
                }}
                testID="composer-input"
              />
              {rest <= COUNTED_REST && (
                <View style={styles.rest}>
                  <CoreText
                    type="caption"
                    color={rest < 0 ? 'error' : 'alt-2'}
                    tabularNums
                    testID="composer-rest"
                  >
                    {rest}
                  </CoreText>
                </View>
              )}
            </View>
          )}
          <View {...KEEP_FOCUS}>
            <SendButton isReady={draft.trim() !== ''} waitEndsAtMs={waitEndsAtMs} onPress={handleSendPress} />
          </View>
        </View>
      </View>
    </>
  );
}
