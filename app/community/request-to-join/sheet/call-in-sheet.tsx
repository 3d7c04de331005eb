import { useCallback, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import {
  BottomSheet,
  defineMessages,
  LoadingSpinner,
  SIDE_IN_LANDSCAPE,
  useDeferUntilClosed,
} from '#app/components';
import { useTrack } from '#app/platform';
import { makeVerificationTracker, PhoneVerificationSheet } from '#app/portal/phone';
import { useChannel } from '#app/theatre-session';
import { useCallInSelector, useCallInState, useCallInStoreApi } from '../call-in';
import { RtjRequestAction, useCallInImpressions, useStagemateJoin } from '../model';
import { CallInBody } from './body';
import { type SheetDismissStep, stepSheetDismiss } from './dismissal';
import { type QueueTarget, useQueueActions } from './use-queue-actions';

const messages = defineMessages({ title: { id: 'CallInSheet.title', defaultMessage: 'Call In' } });

function useCloseWithQueue(isOpen: boolean, status: string | undefined, close: () => void): void {
  const step = useRef<SheetDismissStep>({ seenLive: false });
  useEffect(() => {
    const { next, dismiss } = stepSheetDismiss(step.current, isOpen, status);
    step.current = next;
    if (dismiss) close();
  }, [isOpen, status, close]);
}

/** Where a viewer asks to join the stream, withdraws, or follows an invitation. */
export function CallInSheet({ broadcastID, ...target }: QueueTarget & { broadcastID: string | undefined }) {
  const { channelID, viewerID } = target;
  const { formatMessage } = useIntl();
  const { login } = useChannel();
  const joinCall = useStagemateJoin();
  const track = useTrack();
  const store = useCallInStoreApi();
  const isOpen = useCallInSelector((state) => state.isOpen);
  const close = useCallback(() => store.setState({ isOpen: false }), [store]);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isOpen, onClose: close });

  const { state, queue: current, requirement } = useCallInState(channelID, viewerID);
  const liveQueue = current?.queueID === target.queueID ? current : null;
  // The last queue stays, so that the body doesn't collapse while the sheet slides out.
  const [queue, setQueue] = useState(liveQueue);
  if (liveQueue && liveQueue !== queue) setQueue(liveQueue);
  useCloseWithQueue(isOpen, liveQueue?.status, close);
  useCallInImpressions({ state: isOpen ? state : 'hidden', channelID, broadcastID, currentUserID: viewerID });

  const [phoneStep, setPhoneStep] = useState<'open' | 'closing' | null>(null);
  const { request, withdraw, trackAction, isBusy } = useQueueActions(target, () => {
    // The viewer may have closed this sheet while the request was in flight.
    if (store.getState().isOpen) deferUntilClosed(() => setPhoneStep('open'));
  });
  const closePhone = () => setPhoneStep((step) => step && 'closing');

  function join(): void {
    trackAction(RtjRequestAction.AcceptRequestInvite);
    deferUntilClosed(joinCall);
  }

  return (
    <>
      <BottomSheet
        {...SIDE_IN_LANDSCAPE}
        visible={isOpen}
        onClose={close}
        onClosed={onClosed}
        title={formatMessage(messages.title)}
        headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={close} />}
        testID="call-in-sheet"
      >
        {queue ? (
          <CallInBody
            {...{ queue, state, requirement, isBusy }}
            channelLogin={login}
            onRequest={() => request(false)}
            onWithdraw={withdraw}
            onJoin={join}
          />
        ) : (
          <LoadingSpinner />
        )}
      </BottomSheet>
      {phoneStep && (
        <PhoneVerificationSheet
          visible={phoneStep === 'open'}
          userId={viewerID}
          onVerified={() => {
            closePhone();
            void request(true);
          }}
          onClose={closePhone}
          onClosed={() => {
            setPhoneStep(null);
            store.setState({ isOpen: liveQueue !== null });
          }}
          trackInteraction={makeVerificationTracker(track, { channel: login, channelID })}
        />
      )}
    </>
  );
}
