import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useRef } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { beginOutcomeNotice } from '#app/components';
import { clock, scheduleDeadline, useLatestRef, useMountedRef } from '#app/platform';
import { createViewerStorageKey, useSpendOnce, useViewerStorage } from '#app/storage';
import { useChannelState } from '#app/theatre-session';
import { rereadAccountReasons } from '../../restrictions';
import { messages } from '../messages';
import { gifCooldownEndsAt, usePaletteState } from '../palette-state';
import type { GifItem } from '../search';
import type { GifPickerFunnel } from './funnel';
import { type SendGifResult, useSendGifMessage } from './send-gif-message';

const ERROR_VISIBLE_MS = 5000;

/** The time limit of a request stalls while the phone sleeps, so `spend` can give up first. */
const NO_RESPONSE: SendGifResult = { outcome: { kind: 'timeout' }, stage: 'timed_out' };

/** The text for a GIF that didn't reach chat, or that may have, if only the response was lost. */
const failureOf = ({ outcome: { kind }, stage }: SendGifResult) =>
  (kind === 'failed' || kind === 'timeout') && stage !== 'tapped'
    ? messages.notConfirmed
    : messages.sendFailed;

const gifUgcDisclosureAccepted = createViewerStorageKey('gifUgcDisclosureAccepted', false);

export interface GifSendOptions {
  channelID: string | undefined;
  funnel: GifPickerFunnel;
  /** Whether the GIFs tab is the one on screen. */
  active: boolean;
  /** Returns true when the chat takes nothing from the viewer yet. `resume` runs once it does. */
  holdBack(resume: () => void): boolean;
  /** Called when a GIF is sent. Returns what to call once it has reached chat, even if the picker has closed meanwhile. */
  onGifSend(gif: GifItem): () => void;
  /** Called once a GIF has reached chat, if the palette still shows what it was chosen from, also after a rotation. */
  onGifSendSucceeded(): void;
}

/** Sends one GIF at a time. A viewer's first one waits until they accept the disclosure. */
export function useGifSend(
  { channelID, funnel, active, holdBack, onGifSend, onGifSendSucceeded }: GifSendOptions,
  query: string,
) {
  const client = useApolloClient();
  const { sendGif } = useSendGifMessage(channelID);
  const { formatMessage } = useIntl();
  const disclosure = useViewerStorage(gifUgcDisclosureAccepted);
  const [awaitingConsent, setAwaitingConsent] = usePaletteState('gifAwaitingConsent');
  const [underWay, setUnderWay] = usePaletteState('gifUnderWay');
  const { spend, spendingKey: sendingId = null } = useSpendOnce({ scope: `gif/${channelID}` });
  const [cooldownEndsAt, setCooldownEndsAt] = useChannelState(gifCooldownEndsAt);
  const [failure, setFailure] = usePaletteState('gifFailure');
  const [temporarilyUnavailable, setTemporarilyUnavailable] = usePaletteState('areGifsUnavailable');
  /** This picker's attempt in flight. */
  const pending = useRef<{ gifId: string; isDismissed: boolean } | null>(null);
  const isMounted = useMountedRef();
  const shown = useLatestRef({ active, query, onGifSendSucceeded });
  // Not in `post`: a rotation replaces the picker while its GIF is on the way.
  useEffect(() => {
    if (!underWay?.isSent) return;
    setUnderWay(null);
    const { active, query, onGifSendSucceeded } = shown.current;
    if (active && query === underWay.query) onGifSendSucceeded();
  }, [underWay, setUnderWay, shown]);
  // A viewer who has turned to the emotes keeps the palette. After a rotation, no picker is there to see that.
  useEffect(() => {
    if (!active) setUnderWay(null);
  }, [active, setUnderWay]);

  function showFailure(text: MessageDescriptor): void {
    const failure = { text };
    setFailure(failure);
    clock().setTimeout(() => setFailure((now) => (now === failure ? null : now)), ERROR_VISIBLE_MS);
  }

  async function post(gif: GifItem): Promise<void> {
    if (holdBack(() => void post(gif))) return;
    const attempt = { gifId: gif.id, isDismissed: !isMounted.current };
    const chosenFrom = { query, isSent: false };
    const tell = beginOutcomeNotice();
    const onArrived = onGifSend(gif);
    const result = await spend({
      key: gif.id,
      async send() {
        pending.current = attempt;
        if (!attempt.isDismissed) setUnderWay(chosenFrom);
        setFailure(null);
        const answer = await sendGif(gif, query);
        return { error: answer.outcome.kind === 'failed' ? {} : null, ...answer };
      },
    });
    if (result.status === 'busy') return;
    pending.current = null;
    if (result.status === 'declined') return;
    const answer = result.status === 'unknown' ? NO_RESPONSE : result.payload;
    const { outcome, stage } = answer;
    if (outcome.kind === 'sent') {
      onArrived();
      setUnderWay((now) => (now === chosenFrom ? { ...now, isSent: true } : now));
    }
    if (outcome.kind === 'dropped') rereadAccountReasons(client);
    // Behind the emotes, a banner would go unseen.
    const isOutOfSight = attempt.isDismissed || !shown.current.active;
    if (isOutOfSight && outcome.kind !== 'sent')
      tell({ message: formatMessage(failureOf(answer)), type: 'error' });
    if (outcome.kind === 'cooldown') {
      const endsAt = clock().now() + outcome.secondsUntilCanSend * 1000;
      setCooldownEndsAt(endsAt);
      scheduleDeadline(endsAt, () => setCooldownEndsAt((now) => (now === endsAt ? 0 : now)));
    }
    if (attempt.isDismissed) return;
    funnel.trackSendAttempt({ gif_id: gif.id, outcome: outcome.kind, stage });
    switch (outcome.kind) {
      case 'sent':
        return;
      case 'cooldown':
        return funnel.trackCooldown(gif.id, outcome.secondsUntilCanSend);
      case 'temporarily-unavailable':
        return setTemporarilyUnavailable(true);
      default:
        if (!isOutOfSight) showFailure(failureOf(answer));
    }
  }

  const finalizePendingAttemptOnDismiss = useCallback(() => {
    const attempt = pending.current;
    if (!attempt || attempt.isDismissed) return;
    attempt.isDismissed = true;
    funnel.trackSendAttempt({ gif_id: attempt.gifId, outcome: 'dismissed', stage: 'dispatched' });
  }, [funnel]);

  return {
    send(gif: GifItem): void {
      if (pending.current || sendingId) return;
      funnel.trackClickthrough(gif.id, query);
      if (disclosure.value) void post(gif);
      else setAwaitingConsent(gif);
    },
    sendingId,
    showUgcDisclosure: awaitingConsent !== null,
    acceptUgcDisclosure(): void {
      disclosure.setValue(true);
      setAwaitingConsent(null);
      if (awaitingConsent) void post(awaitingConsent);
    },
    cancelUgcDisclosure: () => setAwaitingConsent(null),
    cooldownEndsAt,
    sendErrorVisible: failure !== null,
    sendError: failure?.text,
    temporarilyUnavailable,
    finalizePendingAttemptOnDismiss,
  };
}
