import { useQuery } from '@apollo/client/react';
import { useZibsBalanceRefresh, ZIBS_BALANCE_QUERY } from '#app/commerce/cheermotes';
import { useIsAdPlaying } from '#app/player';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel, useTheatreSelector } from '#app/theatre-session';
import { useCastPlaybackState } from '../cast';
import { extensionPlaybackMode } from '../extensions/bridge';
import { ExtensionsSheet } from '../extensions/surfaces';
import { useLiveTheatre } from '../state';

export function TheatreExtensionsSheet() {
  const isOpen = useTheatreSelector((state) => state.extensionsOpen);
  const setOpen = useTheatreSelector((state) => state.setExtensionsOpen);
  const { isAudioOnly, isChatOnly } = useLiveTheatre('playback');
  const { isExternalPlayback } = useCastPlaybackState();
  const adPlaying = useIsAdPlaying();
  const localMode = (isChatOnly && 'chat-only') || (isAudioOnly && 'audio-only') || 'video';
  const mode = extensionPlaybackMode(localMode, isExternalPlayback);
  const openStore = useTheatreSelector((state) => state.setZibsStore);
  const { isLoggedIn } = useChannel().viewer;
  const { data } = useQuery(ZIBS_BALANCE_QUERY, { skip: !isOpen || !isLoggedIn });
  useZibsBalanceRefresh(isOpen && isLoggedIn);
  return (
    <ExtensionsSheet
      visible={isOpen}
      onClose={() => setOpen(false)}
      playback={{ mode, adPlaying }}
      zibsBalance={data?.currentUser?.zibsBalance ?? undefined}
      onBuyZibs={isLoggedIn ? () => openStore({ source: MobileCommerceSource.Theatre }) : undefined}
    />
  );
}
