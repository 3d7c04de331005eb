/*
 * Shows a pinned message in a highlight card and runs a moderator's requests on it. The content
 * comes from `pin`, while the optional host supplies the viewer, the badges and the moderation
 * calls; without moderation there is no menu button. A choice in the menu goes through `act`,
 * which closes the menu, reports the action, awaits the host and announces a failure. The host can
 * also expose that failure as `mutationError`, which the bar shows inline until it is cleared.
 */
import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  AuthoredText,
  AuthorLabelPart,
  BadgePart,
  EMPTY_BADGE_REGISTRY,
  MessageBody,
  useChatLineHost,
} from '#app/chat-lines';
import { CoreInteractive, CoreText, IconPin, IconReply, spacing, useUnseenNotice } from '#app/components';
import { useTrack } from '#app/platform';
import { HighlightCard, type HighlightChromeProps, HighlightHeaderLine } from '../../card';
import {
  type PinnedChatHighlightPayload,
  type PinnedChatHost,
  pinCountdown,
  pinnedLine,
  usePinnedChatHostOrNull,
} from '../model';
import { formatPinnedChatError, MutationErrorState, PinMenu } from './menu';
import { messages } from './messages';

const COLLAPSED_LINES = 2;

/**
 * The channel's owner is recognised first, so being a moderator as well doesn't change the status.
 * Without a host, the viewer counts as a plain one. The caller must rule out an empty channel id,
 * as a missing user id could otherwise equal a missing channel id.
 */
function viewerStatus(host: PinnedChatHost | null, channelID: string): string {
  if (host?.currentUserID === channelID) return 'broadcaster';
  return host?.isCurrentUserModerator ? 'mod' : 'viewer';
}

/** Returns a function that reports one of the viewer's actions on a pin. */
export function usePinTracking({ channelID, msgID, msgSenderID, pinID }: PinnedChatHighlightPayload) {
  const track = useTrack();
  const host = usePinnedChatHostOrNull();
  return (action: string): void => {
    if (!channelID) return;
    track('pinned_chat_client_interaction', {
      channel_id: channelID,
      status: viewerStatus(host, channelID),
      msg_id: msgID,
      msg_sender_id: msgSenderID || 0,
      pin_id: pinID,
      action,
    });
  };
}

export interface PinnedMessageBarProps
  extends Pick<HighlightChromeProps, 'expandable' | 'dismissable' | 'onToggleExpanded' | 'onDismiss'> {
  pin: PinnedChatHighlightPayload;
  /**
   * Owned by the parent; the bar asks for a change through `onToggleExpanded`.
   */
  expanded: boolean;
}

/** A pinned message: who pinned it, the message, its countdown, and a moderator's menu. */
export function PinnedMessageBar({ pin, ...chrome }: PinnedMessageBarProps) {
  const { expanded } = chrome;
  const intl = useIntl();
  const { formatMessage } = intl;
  const host = usePinnedChatHostOrNull();
  const track = usePinTracking(pin);
  const watchOutcome = useUnseenNotice(null);
  // Keeps the same countdown while the menu opens or the bar expands, until another `pin` object
  // arrives.
  const countdown = useMemo(() => pinCountdown(pin), [pin]);
  const moderation = host?.moderation;
  const registry = host?.badgeRegistry ?? EMPTY_BADGE_REGISTRY;

  const [wantsMenu, setWantsMenu] = useState(false);
  const [wasExpanded, setWasExpanded] = useState(expanded);
  // Closes the menu as the bar collapses, so that expanding it again doesn't bring the menu back.
  // `wasExpanded` is updated during render too, which makes the comparison hold on the repeat.
  if (expanded !== wasExpanded) {
    setWasExpanded(expanded);
    if (!expanded) setWantsMenu(false);
  }
  // Taken out of `moderation` so that the effect below depends on this function alone. A new
  // `moderation` object with the same function then doesn't clear the error.
  const clearError = moderation?.clearError;
  // Clears the error once the bar collapses or shows another pin.
  useEffect(() => (expanded ? clearError : undefined), [expanded, clearError]);

  // An old error goes away whichever way the menu is toggled.
  function toggleMenu(): void {
    clearError?.();
    setWantsMenu(!wantsMenu);
    // On a collapsed bar, the button opens the menu and asks to expand in one tap. The reset above
    // leaves the menu open, since it acts on collapsing alone.
    if (!expanded) chrome.onToggleExpanded?.();
  }
  // `request` resolves to an error code, or to an empty value on success.
  async function act(action: string, request: () => Promise<string>): Promise<void> {
    // Closed before the request is sent, so the same menu can't send a second one while the first
    // is pending.
    setWantsMenu(false);
    track(action);
    // Obtained before the wait, because the bar may be unmounted by the time the answer comes. The
    // notice then still has a way to appear.
    const tell = watchOutcome();
    const error = await request();
    if (error) tell('error', formatPinnedChatError(intl, error, moderation?.channelLogin ?? ''));
  }

  // With an element among its values, `formatMessage` returns a list of parts, hence the key.
  const pinner = (
    <CoreText key="pinner">
      <BadgePart badges={new Map(Object.entries(pin.pinnerBadges))} registry={registry} />
      {pin.pinnerDisplayName}
    </CoreText>
  );
  // The inline error needs a matching `failedPinID`, so a failure on one pin doesn't show on
  // another under the same host.
  return (
    <HighlightCard
      bare
      {...chrome}
      {...countdown}
      menuAction={moderation && { accessibilityLabel: formatMessage(messages.menu), onPress: toggleMenu }}
      header={
        <HighlightHeaderLine icon={<IconPin size={16} fillColor="textAlt2" />} testID="pinned-chat-pinner">
          {pin.pinnerDisplayName
            ? formatMessage(messages.pinnedBy, { pinner })
            : formatMessage(messages.pinned)}
        </HighlightHeaderLine>
      }
      testID="pinned-chat"
    >
      <PinnedMessage pin={pin} expanded={expanded} />
      {moderation?.mutationError && moderation.failedPinID === pin.pinID ? (
        <MutationErrorState
          error={moderation.mutationError}
          channelLogin={moderation.channelLogin}
          testID="pinned-chat-error"
        />
      ) : null}
      {moderation && wantsMenu && (
        <PinMenu
          onUnpin={() => act('unpin', () => moderation.onUnpin(pin.pinID))}
          onDelete={() => act('delete', () => moderation.onDelete(pin.pinID))}
          onUnpinAfter={(seconds) =>
            act('update_duration', () => moderation.onUnpinAfter(pin.pinID, seconds))
          }
        />
      )}
    </HighlightCard>
  );
}

/**
 * Collapsed, the message is cut to two lines and the quoted parent is left out. The reply line can
 * be pressed if the host can open threads, and the author if there is a host and a login to look
 * up.
 */
function PinnedMessage({ pin, expanded }: Pick<PinnedMessageBarProps, 'pin' | 'expanded'>) {
  const { reply, senderLogin } = pin;
  const { formatMessage } = useIntl();
  const host = usePinnedChatHostOrNull();
  const { channelLogin } = useChatLineHost();
  // The empty object lets the names be undefined when there is no host.
  const { currentUserLogin, currentUserDisplayName } = host ?? {};
  return (
    <View style={styles.message}>
      {reply && expanded && (
        <CoreInteractive
          disabled={!host?.onOpenReplyThread}
          onPress={() => host?.onOpenReplyThread?.(pinnedLine(pin, channelLogin))}
          testID="pinned-chat-reply"
        >
          <HighlightHeaderLine icon={<IconReply size={16} fillColor="textAlt2" />}>
            {formatMessage(messages.replyingTo, { name: reply.parentDisplayName, body: reply.parentBody })}
          </HighlightHeaderLine>
        </CoreInteractive>
      )}
      <CoreText numberOfLines={expanded ? undefined : COLLAPSED_LINES} testID="pinned-chat-message">
        <BadgePart
          badges={new Map(Object.entries(pin.senderBadges))}
          registry={host?.badgeRegistry ?? EMPTY_BADGE_REGISTRY}
        />
        <AuthoredText
          author={
            <AuthorLabelPart
              displayName={pin.senderDisplayName}
              login={senderLogin}
              color={pin.senderColor}
              onPress={
                host && senderLogin ? () => host.onOpenViewerCard(senderLogin, pin.msgSenderID) : undefined
              }
              testID="pinned-chat-author"
            />
          }
        >
          <MessageBody
            body={pin.body}
            emotes={pin.emotes}
            hasZibs={pin.hasZibs}
            mentionContext={{ currentUserLogin, currentUserDisplayName, senderLogin }}
            source={pin}
          />
        </AuthoredText>
      </CoreText>
    </View>
  );
}

// The header row is as high as its buttons, which already leaves a gap below its text.
const styles = StyleSheet.create({
  message: { gap: spacing.s0050, marginTop: -spacing.s0100, paddingBottom: spacing.s0025 },
});
