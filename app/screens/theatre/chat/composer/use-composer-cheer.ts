import { useEffect, useState } from 'react';
import {
  type CheerErrorType,
  type CheerRequest,
  type CheerRules,
  type TypedCheer,
  zibsCardCheerError,
} from '#app/commerce/cheermotes';
import { trackZibsCardCheerError, useZibsTrackingSurface } from '#app/commerce/zibs';
import { useLatestRef, useTrack, type ViewerId } from '#app/platform';
import { MobileCommerceChatMode } from '#app/telemetry';
import type { TheatreLayoutMode } from '#app/theatre-session';
import type { ChatInputData } from '../input-data';
import { type ClientCheerError, type SendCheerOptions, useSendCheer } from './use-send-cheer';

/** What the composer needs to check and send a typed cheer. */
export interface ComposerCheer extends CheerRules {
  sendCheer(request: CheerRequest): void;
  trackClientCheerError(error: ClientCheerError): void;
  trackZibsCardCheerError(error: CheerErrorType): void;
}

interface ComposerCheerInput
  extends Pick<SendCheerOptions, 'channelID' | 'isLive'>,
    Pick<ChatInputData, 'cheerLookup' | 'cheerMinimums' | 'zibsBalance' | 'zibsEnabled' | 'zibsTrackingId'> {
  canSend: boolean;
  currentUserID: ViewerId;
  layoutMode: TheatreLayoutMode;
}

export const resolveCheerChatMode = (layoutMode: TheatreLayoutMode): MobileCommerceChatMode =>
  layoutMode === 'landscape-one-chat'
    ? MobileCommerceChatMode.OneChatCompact
    : MobileCommerceChatMode.ColumnChat;

/**
 * The balance that a draft is checked with. A cheer can be charged before its response takes it out of the field, and
 * would then seem to cost more than the viewer has.
 */
function useBalanceToCheck(isSending: boolean, balance: number | null): number | null {
  const [checked, setChecked] = useState(balance);
  // In an effect, because the request ends shortly before the draft is cleared.
  useEffect(() => {
    if (!isSending) setChecked(balance);
  }, [isSending, balance]);
  return checked;
}

/** The composer's cheering. `composerCheer` is null unless the viewer can send in a known channel. */
export function useComposerCheer(input: ComposerCheerInput): { composerCheer: ComposerCheer | null } {
  const { canSend, channelID, currentUserID, isLive } = input;
  const { cheerLookup, cheerMinimums, zibsBalance, zibsEnabled, zibsTrackingId } = input;
  const chatMode = resolveCheerChatMode(input.layoutMode);
  const { sendCheer, sending, isRetry, trackClientCheerError } = useSendCheer({
    channelID,
    chatMode,
    isLive,
  });
  const checkedBalance = useBalanceToCheck(sending, zibsBalance);
  const track = useTrack();
  const getSurface = useZibsTrackingSurface();
  if (!canSend || !channelID) return { composerCheer: null };
  return {
    composerCheer: {
      cheerLookup,
      minimums: cheerMinimums,
      zibsBalance: checkedBalance,
      zibsEnabled,
      isOwnChannel: currentUserID === channelID,
      isRetry,
      sendCheer,
      trackClientCheerError,
      trackZibsCardCheerError(zibsCardError) {
        trackZibsCardCheerError(track, {
          zibsCardError,
          trackingId: zibsTrackingId,
          surface: getSurface(),
        });
      },
    },
  };
}

/** Reports a typed cheer's error once for as long as it lasts. `state` is null without a typed cheer. */
export function useZibsCardCheerErrorTracking(cheer: ComposerCheer, state: TypedCheer | null): void {
  const latest = useLatestRef(cheer);
  const error = state && zibsCardCheerError(state);
  useEffect(() => {
    if (error) latest.current.trackZibsCardCheerError(error);
  }, [error, latest]);
}
