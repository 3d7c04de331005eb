/** How the app names itself in ad requests and ad metadata. */
export const CLIENT_APP = 'pemmaro';
