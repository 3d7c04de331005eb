/*
 * Hosts quick cheering in a bottom sheet and connects it to sending, chat restrictions and the
 * Zibs store. A cheer from the surface goes through sendUnlessHeldBack, which either sends it at
 * once or closes this sheet and leaves the sending to a later step. What opens next, the store or
 * the explanation, is deferred until the sheet has closed.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import type { CheerRequest } from '#app/commerce/cheermotes';
import {
  armQuickCheeringReopen,
  closeInsufficientZibs,
  closeQuickCheering,
  forgetSentCheer,
  useInsufficientZibsState,
  useQuickCheeringOpen,
} from '#app/commerce/quick-cheering';
import { BottomSheet, SIDE_IN_LANDSCAPE, useDeferUntilClosed } from '#app/components';
import type { MobileCommerceChatMode } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { useSendCheer } from '../composer';
import { useChatRestrictions } from '../restrictions/sheet';
import { InsufficientZibsSheetOverlay } from './insufficient/overlay';
import { messages } from './messages';
import { QuickCheeringSurface } from './surface';

interface QuickCheeringSheetProps {
  channelID: string;
  currentUserID: string;
  chatMode: MobileCommerceChatMode;
  /** Opens the Zibs store. Called once this sheet has closed. */
  onGetZibs(): void;
}

/** Cheering without the composer. Mount one for each channel and viewer, and keep it mounted while it is closed. */
export function QuickCheeringSheet(props: QuickCheeringSheetProps) {
  const { channelID, currentUserID, chatMode, onGetZibs } = props;
  const { formatMessage } = useIntl();
  const { width, height } = useWindowDimensions();
  const open = useQuickCheeringOpen();
  const isShort = useInsufficientZibsState().open;
  const isLive = useChannel().isLive;
  const { sendCheer, sending, isRetry } = useSendCheer({ channelID, chatMode, isLive });
  const { isHeldBack, holdBack, noteSent } = useChatRestrictions();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: open, onClose: closeQuickCheering });
  // The cleanup runs when open turns false and on unmount, so an insufficient-Zibs card doesn't
  // outlast the opening that it belongs to.
  useEffect(() => (open ? closeInsufficientZibs : undefined), [open]);

  const goToStore = () => deferUntilClosed(onGetZibs);
  // Arms the reopening before the sheet starts to close. The header's store button calls goToStore
  // alone, and so doesn't arm it.
  function seeMoreOptions(): void {
    armQuickCheeringReopen();
    goToStore();
  }
  // noteSent is skipped when the send reports failure, and the result is passed on for the caller
  // to act on.
  async function send(request: CheerRequest): Promise<boolean> {
    const isSent = await sendCheer(request);
    if (isSent) noteSent();
    return isSent;
  }
  // False means "not sent" here, not "failed for good": a cheer that is held back may still go out
  // later through resume.
  async function sendUnlessHeldBack(request: CheerRequest): Promise<boolean> {
    if (!isHeldBack()) return send(request);
    // By the time this runs the surface has already been told false, so it won't clean up after a
    // cheer that succeeds here. That is why the sent content is forgotten at this point.
    const resume = async () => {
      if (await send(request)) forgetSentCheer(request.content);
    };
    // This sheet makes way for the explanation. Opened before the cheer has gone out, it still has the viewer's text.
    armQuickCheeringReopen();
    // holdBack is asked again once the sheet has closed, as the restriction may have changed since
    // the first check. If it doesn't take resume over, the cheer is sent directly instead of being
    // dropped.
    deferUntilClosed(() => {
      if (!holdBack(resume)) void resume();
    });
    return false;
  }
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      sideWidth={width / 2}
      visible={open}
      onClose={closeQuickCheering}
      onClosed={onClosed}
      avoidKeyboard
      scrollable={false}
      bodyExtendsBelowSafeArea
      overlay={
        isShort && (
          <InsufficientZibsSheetOverlay
            channelID={channelID}
            chatMode={chatMode}
            onSeeMoreOptions={seeMoreOptions}
          />
        )
      }
      accessibilityLabel={formatMessage(messages.title)}
      testID="quick-cheer-sheet"
    >
      <QuickCheeringSurface
        channelID={channelID}
        currentUserID={currentUserID}
        sender={{ sendCheer: sendUnlessHeldBack, sending, isRetry }}
        isLandscape={width > height}
        onGetZibs={goToStore}
      />
    </BottomSheet>
  );
}
