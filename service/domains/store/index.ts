import { bearerOf, readJson, sendJson } from '../../http';
import type { Domain, Page } from '../../part';
import { settlePending } from './checkout';
import { OPERATIONS } from './operations';
import { changeSettings, SETTINGS_HELP } from './settings';

const serveOperation: Page = async ({ request, response, url }, service) => {
  const operation = Object.entries(OPERATIONS).find(([name]) => url.pathname === `/store/${name}`)?.[1];
  if (!operation || request.method !== 'POST') return false;
  try {
    const viewer = service.world.viewerOf(bearerOf(request));
    return sendJson(response, { result: operation({ service, viewer }, (await readJson(request)) as never) });
  } catch (error) {
    const { message, code = 'refused' } = error as Error & { code?: string };
    return sendJson(response, { error: { message, code } });
  }
};

/** The platform store behind the browser's host: its prices, purchases and faults. */
export const store: Domain = {
  title: 'The platform store',
  pages: { '/store/': serveOperation },
  controls: {
    store: {
      about: `Sets up the store: ${SETTINGS_HELP}; delay (milliseconds). The app keeps prices for ten minutes, or until a reload.`,
      example: { storefront: 'JP' },
      run: (change, { world }) => changeSettings(world, change),
    },
    'settle-pending': {
      about: 'Books the pending purchases, or drops them with "paid": false.',
      example: { paid: true },
      run: ({ paid }, service) => settlePending(service, paid !== false),
    },
  },
};
