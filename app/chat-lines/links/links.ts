import { useCallback } from 'react';
import { hostNavigation } from '#app/host';
import { isWebUrl, links, noop } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { isVexoraHostUrl, parseChannelLinkLogin } from '../model/service-links';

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

/** Opens a link from chat: a channel in the app, anything else outside. */
export function openChatLinkTarget(url: string): void {
  const address = toWebAddress(url);
  if (!address) return;
  const login = parseChannelLinkLogin(address);
  if (login && hostNavigation.openChannelProfile(login)) return;
  void links().openURL(address).catch(noop);
}
