import { useEffect, useState } from 'react';
import { lazyComponent, useDeferUntilClosed } from '#app/components';
import { useOverlayFollowAction } from '#app/follow/button';
import { useLatestRef } from '#app/platform';
import { ReportWizard } from '#app/portal/report';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel, useTheatreSubscribe } from '#app/theatre-session';
import { SurfaceCrashNotice } from '../../room';
import { ChannelConsequenceModal } from '../consequence-modal';
import type { ChatRestrictionState } from '../use-chat-restriction-state';
import { useFollowSheetSuccession } from './follow-succession';
import { isInForce } from './is-in-force';
import type { ChatRestrictionsSheetProps, StrikeReport } from './restrictions-sheet';
import type { RestrictionSurfaces } from './use-restriction-surfaces';
import { useVerification } from './verification';

const ChatRestrictionsSheet = lazyComponent(
  async () => (await import('./restrictions-sheet')).ChatRestrictionsSheet,
);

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

interface ChatRestrictionsHostProps {
  state: ChatRestrictionState;
  surfaces: RestrictionSurfaces;
  /** Called when the sheet opens, to close the keyboard and the tray. Must be stable. */
  onOpen(): void;
  openChannel(login: string): void;
}

/** Mounts the restrictions sheet while it shows, and the flows that its buttons lead to. */
export function ChatRestrictionsHost({ state, surfaces, onOpen, openChannel }: ChatRestrictionsHostProps) {
  const { open, close, visible: isRequested } = state.sheet;
  const channel = useChannel();
  const { canSubscribe, openSubscribePanel } = useTheatreSubscribe();
  const verification = useVerification(state.refetchAccountReasons);
  const [report, setReport] = useState<StrikeReport | null>(null);
  const onFollow = useFollowSheetSuccession({
    followedAtMs: state.followedAtMs,
    followerOnlyMinutes: state.restrictions.followerOnlyMinutes,
    onFollow: useOverlayFollowAction({
      channelId: channel.id,
      channelDisplayName: channel.displayName,
      isLive: channel.isLive,
      uiInteractionItemName: null,
      setOptimisticFollowing: channel.viewer.setOptimisticFollowing,
      onRequireLogin: channel.requireLogin,
    }),
    openSheet: open,
  });

  const subject = selectSubject(state, surfaces);
  const visible = subject !== null;
  useEffect(() => {
    if (visible) onOpen();
    else if (isRequested) close();
  }, [visible, isRequested, onOpen, close]);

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
  function onClosed(): void {
    setClosing(null);
    surfaces.resetBanEntry();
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
            onClose={close}
            onClosed={onClosed}
            banEntry={surfaces.banEntry}
            onShowBanView={surfaces.openBanSheet}
            onFollow={onFollow}
            onSubscribe={canSubscribe ? () => deferUntilClosed(openSubscribePanel) : undefined}
            onVerify={(kind) => deferUntilClosed(() => verification.start(kind))}
            onAcknowledgeWarning={state.acknowledgeWarning}
            onReport={(content) => deferUntilClosed(() => setReport(content))}
            onOpenSharedChatChannel={(login) => deferUntilClosed(() => openChannel(login))}
          />
        </ErrorBoundary>
      )}
      {verification.sheet}
      {report && <ReportWizard {...report} visible onClose={() => setReport(null)} />}
      <ChannelConsequenceModal />
    </>
  );
}
