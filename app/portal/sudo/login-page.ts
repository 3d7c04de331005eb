import { endpoints } from '#app/platform';
import { buildPortalGlobalJS } from '../bridge';

export const LOGIN_URL = `${endpoints().site}/wv/auth/login`;

/** Names the login page to the identity host. Public, as such ids are. */
export const LOGIN_WEBVIEW_CLIENT_ID = 'h3qz8wn5cdk1yv6tmb9xf2rj7gs4pe';

/** Tells the login page whose password to ask for. */
export const buildInjectedJS = (
  clientId: string,
  hostToken: string | null,
  { userId, theme }: { userId: string; theme: string },
): string => buildPortalGlobalJS({ theme, login: { clientId, hostToken, userId } });
