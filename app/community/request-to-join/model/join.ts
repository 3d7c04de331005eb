import { hostNavigation } from '#app/host';
import { endpoints, links, noop } from '#app/platform';

export const stagemateJoinURL = (channelLogin: string): string =>
  `${endpoints().site}/popout/${encodeURIComponent(channelLogin)}/stagemate`;

/** Takes an invited viewer to the host's Stagemate screen, or to the web page if the host has none. */
export function openStagemateJoin(channelID: string | undefined, channelLogin: string): void {
  if (hostNavigation.openStagemate(channelID, channelLogin)) return;
  links().openURL(stagemateJoinURL(channelLogin)).catch(noop);
}
