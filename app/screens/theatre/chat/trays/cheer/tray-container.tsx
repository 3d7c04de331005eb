/*
 * Gathers what the cheer tray needs from the channel, the chat input data and the catalogue, and
 * passes it on as plain props. In the other direction, a picked token goes into the composer. An
 * effect closes the tray whenever the viewer is not logged in, and also asks for a login if the
 * tray was opened that way.
 */
import { useCallback, useEffect, useState } from 'react';
import { useOpenZibsStore, useZibsCatalogue } from '#app/commerce/zibs';
import { useLatestRef } from '#app/platform';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel, useChatHandle } from '#app/theatre-session';
import { resolveCommerceChatMode } from '../../../layout';
import { useChatInputData } from '../../input-data';
import type { TrayProps } from '../types';
import { ZibsTray } from './tray';

/** Connects the cheer tray to the channel, the composer and the catalogue. */
export function ZibsTrayContainer({ layoutMode, onClose }: TrayProps) {
  const { id: channelID = '', viewer, requireLogin } = useChannel();
  const { insertText } = useChatHandle();
  const openStore = useOpenZibsStore();
  const catalogue = useZibsCatalogue();
  // The resolved flag is folded into three values: undefined until the configuration has settled,
  // then false if loading failed and true otherwise.
  const cheerData = useChatInputData((data) => ({
    paletteCheerOptions: data.paletteCheerOptions,
    cheerDataState: data.cheerDataState,
    retryCheerData: data.retryCheerData,
    cheerConfigResolved: data.cheerConfigResolved ? data.cheerDataState !== 'failed' : undefined,
    zibsBalance: data.zibsBalance,
    zibsBalanceState: data.zibsBalanceState,
    zibsTrackingId: data.zibsTrackingId,
    zibsSessionId: data.zibsSessionId,
  }));
  // The trailing space ends the token, so picking Cheer100 twice gives two separate words.
  const addToMessage = useCallback((token: string) => insertText(`${token} `), [insertText]);

  // Leaderboards and pins open the tray for anybody. Signing out with the tray open only closes it.
  const [openedSignedOut] = useState(!viewer.isLoggedIn);
  // Read through a ref, so that new callbacks from a render do not run the effect again and repeat
  // the close and the login request.
  const latest = useLatestRef({ onClose, requireLogin });
  useEffect(() => {
    if (viewer.isLoggedIn) return;
    latest.current.onClose();
    if (openedSignedOut) latest.current.requireLogin();
  }, [viewer.isLoggedIn, openedSignedOut, latest]);

  const chatMode = resolveCommerceChatMode(layoutMode, false);
  return (
    <ZibsTray
      {...cheerData}
      currentUserID={viewer.id}
      channelID={channelID}
      zibsChatMode={chatMode}
      onGetZibs={openStore && (() => openStore({ source: MobileCommerceSource.ZibsPicker, chatMode }))}
      onSelect={addToMessage}
      catalogueState={catalogue.state}
      onRetryCatalogue={catalogue.retry}
    />
  );
}
