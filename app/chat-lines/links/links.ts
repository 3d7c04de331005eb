import { useCallback } from 'react';
import { hostNavigation } from '#app/host';
import { links } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { isVexoraHostUrl, parseChannelLinkLogin } from '../model/service-links';

/** The viewer wants to leave without being asked. */
export const chatLinkConfirmationDismissed = createStorageKey('chatLinkConfirmationDismissed', false);

/** Gives what decides whether the viewer is asked before a link opens. */
export function useLinkNeedsConfirmation(): (url: string, confirmed: boolean) => boolean {
  const { value: isDismissed } = useStorage(chatLinkConfirmationDismissed);
  return useCallback((url, confirmed) => !isVexoraHostUrl(url) && !confirmed && !isDismissed, [isDismissed]);
}

/** The address as it is opened; null for one that isn't a page. People leave out how an address begins. */
export function toWebAddress(url: string): string | null {
  const address = url.trim();
  if (/^https?:\/\//i.test(address)) return address;
  return /^[a-z][a-z0-9+.-]*:(?!\d)/i.test(address) ? null : `https://${address}`;
}

/** A channel opens in the app, everything else outside. */
export function openChatLinkTarget(url: string): void {
  const address = toWebAddress(url);
  if (!address) return;
  const login = parseChannelLinkLogin(address);
  if (login && hostNavigation.openChannelProfile(login)) return;
  void links()
    .openURL(address)
    .catch(() => {});
}
