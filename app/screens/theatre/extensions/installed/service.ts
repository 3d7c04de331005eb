import { skipToken, useQuery } from '@apollo/client/react';
import { useContext, useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import { useKeyedState, useTrack } from '#app/platform';
import { buildPlayerTrackingProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { useChannel, useIsVideoSettled } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { NO_EXTENSIONS, SetInstalledContext } from './provider';
import { MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY } from './query';
import { hasInstalledExtensions, type InstalledExtension, normalizeInstalledExtensions } from './rules';

function useExtensionActiveEvent(channelId: string | undefined, installed: readonly InstalledExtension[]) {
  const track = useTrack();
  const tracking = usePlayerTrackingStoreContextOrNull();
  const reportedId = useRef<string>(undefined);
  useEffect(() => {
    if (!channelId || !hasInstalledExtensions(installed) || channelId === reportedId.current) return;
    reportedId.current = channelId;
    track('extension_active', {
      channel_id: channelId,
      extension_active: true,
      extension_list: JSON.stringify(installed.map(({ installation }) => installation.extension.id)),
      play_session_id: buildPlayerTrackingProps(tracking?.get()).play_session_id ?? '',
    });
  }, [channelId, installed, track, tracking]);
}

/** Loads the channel's extensions once the theatre is usable and shows its picture, and reports them. */
export function ExtensionsService(): null {
  const { id: channelID, viewer } = useChannel();
  const { isUsable } = useLiveTheatre('page');
  // The tokens are the viewer's, so a login starts over: the query is skipped for a render, then sent again.
  const [isWanted, setWanted] = useKeyedState([channelID, viewer.id], false);
  const isVideoSettled = useIsVideoSettled();
  const canLoad = isUsable && isVideoSettled && viewer.id !== undefined;
  useEffect(() => {
    if (canLoad && !isWanted) setWanted(true);
  }, [canLoad, isWanted, setWanted]);
  // An extension that fails to load hides no other. The client asks again for it.
  const { data } = useQuery(
    MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY,
    isWanted && channelID
      ? { variables: { channelID }, fetchPolicy: 'network-only', errorPolicy: 'all' }
      : skipToken,
  );
  const answer = isWanted && data?.user?.id === channelID ? data : undefined;
  const installed = useMemo(() => {
    const list = normalizeInstalledExtensions(answer);
    // One shared empty list keeps chat lines from re-rendering on channels without extensions.
    return hasInstalledExtensions(list) ? list : NO_EXTENSIONS;
  }, [answer]);
  const setInstalled = useContext(SetInstalledContext);
  useLayoutEffect(() => setInstalled(installed), [setInstalled, installed]);
  useExtensionActiveEvent(channelID, installed);
  return null;
}
