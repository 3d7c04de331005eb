import { useEffect } from 'react';
import { useLocation } from 'react-router';
import * as v from 'valibot';
import { usePageStore, useUserIdByLogin } from '#web/platform';
import { useModeratorStatus } from '../status';

/** What an opener passes in the address's fragment. */
const PAGE_PARAMETERS = v.object({ channelLogin: v.optional(v.string(), '') });

function reloadOnChannel(login: string): void {
  const url = new URL(window.location.href);
  url.searchParams.set('channel', login);
  // Replaces the history entry: going back to it would only come here again.
  window.location.replace(url);
}

/** The channel that a settings page is about. Without one, the page reloads on the viewer's own. */
export function useModerationSettingsChannel(defaultLogin = '') {
  const { search, hash } = useLocation();
  const currentUser = usePageStore((state) => state.currentUser);
  const parameters = v.parse(PAGE_PARAMETERS, Object.fromEntries(new URLSearchParams(hash.slice(1))));
  const channelLogin = parameters.channelLogin || new URLSearchParams(search).get('channel') || defaultLogin;
  const lookup = useUserIdByLogin(channelLogin);
  const status = useModeratorStatus({ channelLogin });

  const fallbackLogin = channelLogin ? undefined : currentUser?.login;
  useEffect(() => {
    if (fallbackLogin) reloadOnChannel(fallbackLogin);
  }, [fallbackLogin]);

  return { ...status, channelLogin, channelID: lookup.id, isLookingUpID: lookup.loading, currentUser };
}
