/*
 * Serves small HTML pages over the drops state: the running campaigns, the inventories by viewer,
 * and a form that links a viewer's account. The two lists just read state, while a POST to the
 * link page changes it through setLinked.
 */
import { escapeHtml, sendPage } from '../../http';
import type { Page } from '../../part';
import { setLinked } from './actions';
import { allRunning, stateOf } from './state';

const list = (items: string[]) => (items.length > 0 ? `<ul>${items.join('')}</ul>` : '<p>Nothing yet.</p>');

export const pages: Record<string, Page> = {
  '/drops/campaigns'({ response }, { world }) {
    // allRunning drops duplicates, so a campaign that runs in several channels gives one list item
    // and its id stays unique on the page.
    const items = allRunning(world).map(
      ({ id, name, brandName }) => `<li id="${id}">${name} (${brandName})</li>`,
    );
    return sendPage(response, 'Drops campaigns', `<h1>All campaigns</h1>${list(items)}`);
  },
  '/drops/inventory'({ response }, { world }) {
    // A viewer has a section once dropsOf has created their record, even if the inventory is still
    // empty.
    const sections = [...stateOf(world).viewers].map(
      ([viewer, { inventory }]) =>
        `<h2>${escapeHtml(viewer.displayName)}</h2>${list(inventory.map(({ item }) => `<li>${item.name}</li>`))}`,
    );
    return sendPage(response, 'Drops inventory', `<h1>Inventory</h1>${sections.join('')}`);
  },
  // Stands for a game's own site.
  '/drops/link'({ request, response, url }, service) {
    const viewer = service.world.userByLogin(url.searchParams.get('login') ?? '');
    if (!viewer) return false;
    const show = (body: string) => sendPage(response, 'Gravel Rally', `<h1>Gravel Rally</h1>${body}`);
    // The form has no action, so it posts back to the same URL and keeps the login in the query.
    if (request.method !== 'POST') return show('<form method="post"><button>Link my account</button></form>');
    setLinked(service, viewer, true);
    return show('<p role="status">Your account is linked. You can go back to the app.</p>');
  },
};
