import { pageValueStore } from '#web/platform';

/** The path of a channel's moderation workspace on the main site. Without a channel, the base of all of them. */
export const modViewPath = (channelLogin = '', isPopout = false): string =>
  `${isPopout ? '/popout' : ''}/moderator/${encodeURIComponent(channelLogin)}`;

export const unbanRequestsLocation = (channelLogin: string, unbanRequests = '') => ({
  pathname: modViewPath(channelLogin),
  state: { unbanRequests },
});

export const unbanRequestPath = (id: string): string =>
  `${modViewPath('', true)}unban-request/${encodeURIComponent(id)}`;

export const keepUnbanRequests = (value = ''): void => pageValueStore.set('unbanRequests', value);
