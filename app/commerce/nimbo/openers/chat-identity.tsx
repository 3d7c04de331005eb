import { useCallback, useRef } from 'react';
import { MobileCommerceSource } from '#app/telemetry';
import { deviceBillingPlatform } from '../../core';
import type { NimboTrayProps } from '../tray';
import { NimboTray } from './nimbo-tray';
import { useOpenNimboTray } from './use-open-tray';

export const CHAT_IDENTITY_NIMBO_CTA_LOCATION = 'chat_identity_custom_color';

type TrayProps = Pick<NimboTrayProps, 'visible' | 'commerceSessionId' | 'onClose' | 'onPurchaseSuccess'>;

/** Opens the tray once the chat settings sheet has gone: a phone presents one sheet at a time. */
export function useChatIdentityNimboUpsell(closeSheet: () => void) {
  const { open, visible, commerceSessionId, onClose, onPurchaseSuccess } = useOpenNimboTray();
  const parked = useRef<string | null>(null);
  const requestOpen = useCallback(
    (sessionId: string) => {
      parked.current = sessionId;
      closeSheet();
    },
    [closeSheet],
  );
  const openParked = useCallback(() => {
    if (parked.current !== null) open(parked.current);
    parked.current = null;
  }, [open]);
  const trayProps: TrayProps = { visible, commerceSessionId, onClose, onPurchaseSuccess };
  return { requestOpen, onSheetClosed: openParked, onSheetDismissed: openParked, trayProps };
}

export const ChatIdentityNimboTray = (props: TrayProps) => (
  <NimboTray
    {...props}
    platform={deviceBillingPlatform()}
    source={MobileCommerceSource.ChatIdentityCustomColor}
    ctaLocation={CHAT_IDENTITY_NIMBO_CTA_LOCATION}
  />
);
