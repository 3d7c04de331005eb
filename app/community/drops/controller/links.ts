import { openLegalLink } from '#app/host';
import { endpoints, isWebUrl, links, noop } from '#app/platform';

/** Opens a campaign's page. Its URL comes from a third party, so only http and https are opened. */
export function openDropsLink(url: string | null | undefined): void {
  if (url && isWebUrl(url)) void links().openURL(url).catch(noop);
}

/** Opens a page of the site in the host's own browser, else outside the app. */
const openSitePage = (path: string, title: string) => openLegalLink(`${endpoints().site}${path}`, title);

export const openNimboOrWeb = (): void => openSitePage('/products/nimbo', 'Nimbo');
export const openDropsInventoryOrWeb = (): void => openSitePage('/drops/inventory', 'Drops');
export const openDropsCampaignsOrWeb = (): void => openSitePage('/drops/campaigns', 'Drops');
