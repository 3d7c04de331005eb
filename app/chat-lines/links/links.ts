import { useCallback } from 'react';
import { hostNavigation } from '#app/host';
import { isWebUrl, links, noop } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { isVexoraHostUrl, parseChannelLinkLogin, routeChatLink } from '../model/service-links';

/** True once the viewer has turned the link confirmation off. */
export const chatLinkConfirmationDismissed = createStorageKey('chatLinkConfirmationDismissed', false);

/** Returns a function that says whether a link needs confirmation before it opens. */
export function useLinkNeedsConfirmation(): (url: string, confirmed: boolean) => boolean {
  const { value: isDismissed } = useStorage(chatLinkConfirmationDismissed);
  return useCallback((url, confirmed) => !isVexoraHostUrl(url) && !confirmed && !isDismissed, [isDismissed]);
}

/** The URL to open, with a scheme added if it is missing; null for anything but a web page. */
export function toWebAddress(url: string): string | null {
  const address = url.trim();
  if (isWebUrl(address)) return address;
  return /^[a-z][a-z0-9+.-]*:(?!\d)/i.test(address) ? null : `https://${address}`;
}

/**
 * Opens a channel, a clip or a past broadcast in the app. Returns false for any other address, and without a host. An iPhone opens
 * the app's own addresses in the browser if the app asks the system.
 */
export function openServiceLink(address: string): boolean {
  const login = parseChannelLinkLogin(address);
  if (login) return hostNavigation.openChannelProfile(login);
  // The feed's own address.
  const slug = isVexoraHostUrl(address) ? /[?&]clipSlug=([\w-]+)/.exec(address)?.[1] : undefined;
  const media = slug ? ({ kind: 'clip', slug } as const) : routeChatLink(address);
  if (media?.kind === 'video') return hostNavigation.openVod(media.videoID, media.startSeconds);
  return media ? hostNavigation.openClip(media.slug, undefined) : false;
}

/** Opens a link from chat: in the app if it can, else outside. */
export function openChatLinkTarget(url: string): void {
  const address = toWebAddress(url);
  if (address && !openServiceLink(address)) void links().openURL(address).catch(noop);
}
