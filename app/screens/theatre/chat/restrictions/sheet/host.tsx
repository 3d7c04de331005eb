import { useApolloClient } from '@apollo/client/react';
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { shallow } from 'zustand/shallow';
import { lazyComponent, useDeferUntilClosed } from '#app/components';
import { useOverlayFollowAction } from '#app/follow/button';
import { useLatestRef } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import {
  useChannel,
  useChatHandle,
  useMaybeTheatreStoreApi,
  useSetChannelState,
  useTheatreSubscribe,
} from '#app/theatre-session';
import { SurfaceCrashNotice, useOpenChatReport, useTheatreChatCoordinationContext } from '../../room';
import { rereadAccountReasons } from '../account-restrictions';
import { useChatBanConnectionSync } from '../ban';
import { ChannelConsequenceModal } from '../consequence-modal';
import type { RoomModeReason } from '../room-modes';
import { type ChatRestrictionState, useChatRestrictionState } from '../use-chat-restriction-state';
import { chatRestrictions } from './chat-restrictions';
import { ChatRulesSheet, useChatRulesGate } from './chat-rules';
import { useFollowSheetSuccession } from './follow-succession';
import { isInForce } from './is-in-force';
import type { ChatRestrictionsSheetProps } from './restrictions-sheet';
import { type RestrictionSurfaces, useRestrictionSurfaces } from './use-restriction-surfaces';
import { useVerification } from './verification';

const ChatRestrictionsSheet = lazyComponent(
  async () => (await import('./restrictions-sheet')).ChatRestrictionsSheet,
);

/** The room modes that hold back a message, but never close the text field. */
const STAYS_OPEN: ReadonlySet<RoomModeReason> = new Set(['emoteOnly', 'slowMode', 'r9k']);

type Subject = Pick<ChatRestrictionsSheetProps, 'restriction' | 'restrictions' | 'followedAtMs' | 'ban'>;

/** What the sheet explains right now; null when it is closed, or its restriction is over. */
function selectSubject(state: ChatRestrictionState, { ban }: RestrictionSurfaces): Subject | null {
  const { activeStrike: strike, restrictions, followedAtMs } = state;
  const opened = state.sheet.restriction;
  if (!opened || !isInForce(opened, state)) return null;
  // While the sheet is open, a timeout may become a ban. A strike also replaces a lesser restriction: a viewer who is
  // banned can't chat by following.
  const restriction = strike ? ({ kind: 'strike', strike } as const) : opened;
  return { restriction, restrictions, followedAtMs, ban };
}

/**
 * Reads what keeps the viewer from chatting, for every panel of the screen, and shows the sheets that explain it. It lies
 * above the panels, so that a rotation ends neither a sheet nor a countdown.
 */
export function ChatRestrictionSheets({ openChannel }: { openChannel(login: string): void }) {
  const channel = useChannel();
  const { chatStore, canSend, viewer, standing, isModerator } = useTheatreChatCoordinationContext();
  const state = useChatRestrictionState({
    chatStore,
    channelLogin: channel.login,
    channelID: channel.id,
    currentUserID: viewer.id,
    canSend,
    standing,
  });
  const surfaces = useRestrictionSurfaces(state, channel.id);
  const { ban, openBanSheet } = surfaces;
  useChatBanConnectionSync(chatStore, ban !== null);
  const rules = useChatRulesGate({
    channelLogin: channel.login,
    viewerID: viewer.id,
    enabled: standing.settled && !isModerator,
  });
  const { findRestriction, checkSendGate } = state;
  const { isPending, gate } = rules;
  const holding = useMemo(
    () => ({
      rules: { isPending, gate },
      isHeldBack: () => findRestriction() !== null || isPending,
      holdBack: (resume: () => void) => checkSendGate() || gate(resume),
    }),
    [findRestriction, checkSendGate, isPending, gate],
  );
  const publish = useSetChannelState(chatRestrictions);
  // The composer renders with what is published.
  useLayoutEffect(() => {
    const restrictions = { ...state, ...holding, ban, openBanSheet };
    publish((last) => (shallow(last, restrictions) ? last : restrictions));
  });

  const { open, close, visible: isRequested } = state.sheet;
  const { canSubscribe, openSubscribePanel } = useTheatreSubscribe();
  const verification = useVerification(state.refetchAccountReasons);
  const openReport = useOpenChatReport();
  const chat = useChatHandle();
  const mustWait = (state.restrictions.followerOnlyMinutes ?? 0) > 0;
  const onFollow = useFollowSheetSuccession({
    followedAtMs: state.followedAtMs,
    mustWait,
    onFollow: useOverlayFollowAction({
      channelId: channel.id,
      channelDisplayName: channel.displayName,
      isLive: channel.isLive,
      uiInteractionItemName: null,
      isSuccessShown: mustWait,
      onRequireLogin: channel.requireLogin,
    }),
    openSheet: open,
  });

  const subject = selectSubject(state, surfaces);
  const visible = subject !== null;
  const isFieldOpen = subject?.restriction.kind === 'roomMode' && STAYS_OPEN.has(subject.restriction.reason);
  const theatre = useMaybeTheatreStoreApi();
  /** Whether the viewer was typing, and can go on after the explanation. */
  const hasInterrupted = useRef(false);
  useEffect(() => {
    if (visible) {
      hasInterrupted.current = isFieldOpen && theatre?.getState().isTypingInChat === true;
      if (!isFieldOpen) chat.closeTray();
      chat.dismissComposerKeyboard();
    } else if (isRequested) close();
  }, [visible, isFieldOpen, isRequested, theatre, chat, close]);

  const client = useApolloClient();
  const explainsAccount = subject?.restriction.kind === 'account';
  // The channel may no longer ask for what the sheet explains, which then closes.
  useEffect(() => {
    if (explainsAccount) rereadAccountReasons(client);
  }, [explainsAccount, client]);

  // The sheet keeps its last content while it slides away. During render the ref still holds that content.
  const [closing, setClosing] = useState<Subject | null>(null);
  const lastSubject = useLatestRef(subject);
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setClosing(visible ? null : lastSubject.current);
  }
  const deferred = useDeferUntilClosed({ show: visible, onClose: close });
  const { deferUntilClosed } = deferred;
  function closeAndResume(): void {
    if (hasInterrupted.current) deferUntilClosed(chat.focusComposer);
    else close();
  }
  function onClosed(): void {
    setClosing(null);
    surfaces.resetBanView();
    deferred.onClosed();
  }

  const shown = subject ?? closing;
  return (
    <>
      {shown && (
        <ErrorBoundary
          name="ChatRestrictionsSheet"
          resetKeys={[visible]}
          fallback={<SurfaceCrashNotice onClose={close} />}
        >
          <ChatRestrictionsSheet
            {...shown}
            visible={visible}
            onClose={closeAndResume}
            onClosed={onClosed}
            banView={surfaces.banView}
            onShowBanView={surfaces.openBanSheet}
            onFollow={onFollow}
            onSubscribe={canSubscribe ? () => deferUntilClosed(openSubscribePanel) : undefined}
            onVerify={(kind) => deferUntilClosed(() => verification.start(kind))}
            onAcknowledgeWarning={state.acknowledgeWarning}
            onReport={(content) => deferUntilClosed(() => openReport(content))}
            onOpenSharedChatChannel={(login) => deferUntilClosed(() => openChannel(login))}
          />
        </ErrorBoundary>
      )}
      <ChatRulesSheet {...rules.sheet} channelName={channel.displayName} />
      {verification.sheet}
      <ChannelConsequenceModal />
    </>
  );
}
