import { hostNavigation } from '#app/host';
import { endpoints, links, noop } from '#app/platform';
import { useChannel, useTheatreStoreApi } from '#app/theatre-session';

export const stagemateJoinURL = (channelLogin: string): string =>
  `${endpoints().site}/popout/${encodeURIComponent(channelLogin)}/stagemate`;

/** Takes an invited viewer to the host's Stagemate screen, or to the web page if the host has none. */
function openStagemateJoin(channelID: string | undefined, channelLogin: string): void {
  if (hostNavigation.openStagemate(channelID, channelLogin)) return;
  links().openURL(stagemateJoinURL(channelLogin)).catch(noop);
}

/**
 * Returns a function that takes the viewer from the theatre into the channel's call. The stream pauses: everybody would hear it
 * again from the viewer's microphone.
 */
export function useStagemateJoin(): () => void {
  const theatre = useTheatreStoreApi();
  const { id, login } = useChannel();
  return () => {
    theatre.getState().setIsPlaying(false);
    openStagemateJoin(id, login);
  };
}
