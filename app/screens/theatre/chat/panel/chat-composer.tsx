import { type Ref, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type ChatStore, isActionOrNormalChat, useChatSelector } from '#app/chat';
import {
  ChatLineMaxLinesProvider,
  ChatRowHorizontalPaddingProvider,
  ChatRowVerticalPaddingProvider,
  isReplyTargetParentAReply,
  ReplyParentPreview,
  type ReplyTarget,
} from '#app/chat-lines';
import { defineMessages, useTimeoutCountdown } from '#app/components';
import { useOverlayFollowAction } from '#app/follow/button';
import { accessibility, clock, keyboard, type TimerHandle, useLatestRef } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { chatterLookupOf, createEmoteProvider, createMentionProvider } from '../autocomplete';
import {
  type ChatSettings,
  Composer,
  type ComposerHandle,
  type ComposerProps,
  useReplyDeletedState,
} from '../composer';
import { type ChatRestrictionState, roomModeBlocksInput } from '../restrictions';
import type { RenderLine, ReportPause } from '../transcript';
import type { useChatRulesGate } from './chat-rules';
import { ComposerHiddenGate } from './composer-hidden-gate';
import { composerHint } from './composer-hint';
import { RestrictionNotice } from './restriction-notice';
import { type CommandStanding, useCommands } from './use-command-actions';
import { useUsableEmotes } from './use-usable-emotes';

const messages = defineMessages({ sent: { id: 'gHpbAg', defaultMessage: 'Message sent' } });

/** Long enough for the keyboard's own sounds to finish. */
const ANNOUNCEMENT_DELAY_MS = 500;
/** A longer timeout is counted by the minute. */
const COARSE_ABOVE_SECONDS = 300;
const PREVIEW_LINES = 2;

export interface ChatComposerProps
  extends Pick<
    ComposerProps,
    'layoutMode' | 'canSend' | 'connected' | 'viewer' | 'onSendWhileDisconnected' | 'onFocusChange'
  > {
  chatStore: ChatStore;
  standing: CommandStanding;
  restriction: ChatRestrictionState;
  rules: ReturnType<typeof useChatRulesGate>;
  settings: ChatSettings;
  applyChatSettingsChange(patch: Partial<ChatSettings>): void;
  replyTarget: ReplyTarget | null;
  /** The message being replied to is already visible above. */
  isParentShown: boolean;
  startReply(target: ReplyTarget): void;
  /** Cancels the reply and closes the open thread. */
  stopReplying(): void;
  renderLine: RenderLine;
  onPauseChange?: ReportPause;
  ref: Ref<ComposerHandle>;
}

/** Connects the composer to its channel: restrictions, sending and suggestions. */
export function ChatComposer(props: ChatComposerProps) {
  const channel = useChannel();
  const { id: channelId, login: channelLogin, displayName: channelName, requireLogin } = channel;
  const { chatStore, layoutMode, canSend, viewer } = props;
  const { restriction, rules, replyTarget, settings } = props;
  const intl = useIntl();
  const subsOnly = useChatSelector(chatStore, (state) => state.roomModes.subsOnly);
  const composer = useRef<ComposerHandle>(null);
  const latest = useLatestRef(props);

  const { commandProvider, commandHelp, commandActions } = useCommands(chatStore, props.standing);
  const onFollow = useOverlayFollowAction({
    channelId: channel.id,
    channelDisplayName: channelName,
    isLive: true,
    setOptimisticFollowing: channel.viewer.setOptimisticFollowing,
    onRequireLogin: requireLogin,
  });
  const emotes = useUsableEmotes(chatStore, channelId, canSend);
  const providers = useMemo(
    () => [
      // While replying, "/" is plain text: suggest no commands.
      ...(replyTarget ? [] : [commandProvider]),
      createMentionProvider(chatterLookupOf(() => chatStore.getState().getActiveChatters())),
      createEmoteProvider(emotes),
    ],
    [replyTarget, commandProvider, chatStore, emotes],
  );

  // Restrictions

  const { activeStrike, restrictions, followSecondsRemaining, sheet } = restriction;
  const waitEndsAtMs = activeStrike
    ? activeStrike.endsAtMs
    : followSecondsRemaining && restrictions.followerOnlyMinutes !== null && restriction.followedAtMs
      ? restriction.followedAtMs + restrictions.followerOnlyMinutes * 60_000
      : null;
  const { secondsRemaining } = useTimeoutCountdown(waitEndsAtMs, {
    coarseAboveSeconds: COARSE_ABOVE_SECONDS,
  });
  const isBlocked = activeStrike !== null || roomModeBlocksInput(restrictions, followSecondsRemaining);
  const onPressClosed = () => {
    if (rules.gate(() => composer.current?.focus())) return;
    // The gate shows the reason.
    restriction.checkSendGate();
  };

  // Sending

  const announcement = useRef<TimerHandle | null>(null);
  const dropAnnouncement = useCallback(() => {
    if (announcement.current !== null) clock().clearTimeout(announcement.current);
    announcement.current = null;
  }, []);
  useEffect(() => dropAnnouncement, [dropAnnouncement]);

  const send: ComposerProps['send'] = (text, reply) => {
    if (rules.gate(() => composer.current?.submit())) return false;
    const takeBackWait = restriction.noteSent();
    // The composer found no command. A leading space keeps the chat client from parsing one.
    const message = isActionOrNormalChat(text) ? text : ` ${text}`;
    return chatStore
      .getState()
      .send(message, reply)
      .then((dropReason) => {
        if (dropReason !== null) {
          takeBackWait();
          dropAnnouncement();
        }
        return dropReason;
      });
  };
  const onSent: ComposerProps['onSent'] = (_text, kind) => {
    const { paused, loadNewest } = chatStore.getState();
    loadNewest();
    if (paused) props.onPauseChange?.('unpause', 'send');
    // In a wide window the keyboard hides the video.
    if (kind === 'cheer' || layoutMode !== 'portrait') keyboard().dismiss();
    props.stopReplying();
    dropAnnouncement();
    announcement.current = clock().setTimeout(
      () => accessibility().announce(intl.formatMessage(messages.sent)),
      ANNOUNCEMENT_DELAY_MS,
    );
  };

  const [isFocused, setFocused] = useState(false);
  const onFocusChange = useCallback(
    (next: boolean) => {
      setFocused(next);
      latest.current.onFocusChange?.(next);
    },
    [latest],
  );
  const hint = canSend ? composerHint(intl, restriction, channelName, secondsRemaining) : null;
  return (
    <ComposerHiddenGate enabled={layoutMode === 'landscape-one-chat'}>
      {(areControlsHidden) => (
        <Composer
          isHidden={areControlsHidden && !isFocused}
          ref={(handle) => {
            composer.current = handle;
            if (typeof props.ref === 'function') props.ref(handle);
            else if (props.ref) props.ref.current = handle;
          }}
          channelLogin={channelLogin}
          channelID={channelId}
          layoutMode={layoutMode}
          canSend={canSend}
          connected={props.connected}
          viewer={viewer}
          subsOnly={subsOnly}
          providers={providers}
          commandActions={commandActions}
          commandHelp={commandHelp}
          placeholder={hint}
          onPressClosed={isBlocked || rules.isPending ? onPressClosed : null}
          waitEndsAtMs={restriction.slowModeEndsAtMs}
          notice={
            sheet.visible && (
              <RestrictionNotice state={restriction} channelName={channelName} onFollow={onFollow} />
            )
          }
          reply={
            replyTarget && {
              target: replyTarget,
              preview: !props.isParentShown && <ReplyPreview {...props} target={replyTarget} />,
              onCancel: props.stopReplying,
            }
          }
          isChatHidden={settings.chatSize === 'none'}
          restoreChat={() => props.applyChatSettingsChange({ chatSize: 'large' })}
          setUsernameColor={(usernameColor) => props.applyChatSettingsChange({ usernameColor })}
          checkSendGate={restriction.checkSendGate}
          send={send}
          onSent={onSent}
          onReplyRestored={props.startReply}
          onRequireLogin={requireLogin}
          onSendWhileDisconnected={props.onSendWhileDisconnected}
          onFocusChange={onFocusChange}
        />
      )}
    </ComposerHiddenGate>
  );
}

function ReplyPreview({
  chatStore,
  target,
  renderLine,
}: Pick<ChatComposerProps, 'chatStore' | 'renderLine'> & { target: ReplyTarget }) {
  const { parentDeleted } = useReplyDeletedState(chatStore, target);
  return (
    <ChatRowHorizontalPaddingProvider value={0}>
      <ChatRowVerticalPaddingProvider value={0}>
        <ChatLineMaxLinesProvider value={PREVIEW_LINES}>
          <ReplyParentPreview
            chatStore={chatStore}
            parentMsgId={target.parentMsgId}
            parentDisplayName={target.parentDisplayName}
            parentMessageBody={target.parentMessageBody}
            parentDeleted={parentDeleted || target.parentDeleted}
            threadParentDisplayName={target.threadParentDisplayName}
            parentIsReply={isReplyTargetParentAReply(target)}
            renderLine={renderLine}
          />
        </ChatLineMaxLinesProvider>
      </ChatRowVerticalPaddingProvider>
    </ChatRowHorizontalPaddingProvider>
  );
}
