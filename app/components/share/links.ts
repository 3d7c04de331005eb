import { endpoints } from '#app/platform';

export const buildChannelLink = (login: string): string => `${endpoints().site}/${encodeURIComponent(login)}`;

export const buildClipLink = (slug: string): string =>
  `${endpoints().site}/?tab=clips&clipSlug=${encodeURIComponent(slug)}`;

export const buildVideoLink = (videoId: string): string =>
  `${endpoints().site}/videos/${encodeURIComponent(videoId)}`;
