import { endpoints } from '#app/platform';

export const buildChannelLink = (login: string): string => `${endpoints().site}/${encodeURIComponent(login)}`;

/** An address that the service knows as a clip's, so that chat shows its card. Without its channel, it is the feed's. */
export const buildClipLink = (login: string, slug: string): string =>
  login
    ? `${buildChannelLink(login)}/clip/${encodeURIComponent(slug)}`
    : `${endpoints().site}/?tab=clips&clipSlug=${encodeURIComponent(slug)}`;

export const buildVideoLink = (videoId: string): string =>
  `${endpoints().site}/videos/${encodeURIComponent(videoId)}`;
