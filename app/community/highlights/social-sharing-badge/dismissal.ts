import { isRecord } from '#app/platform';
import { createViewerStorageKey } from '#app/storage';

const SOCIAL_SHARING_BADGE_HIGHLIGHT_KEY = 'socialSharingBadgeDismissal';

/** Where the viewer has dismissed the card: keyed by channel id, or by the global key for every channel. */
export const socialSharingBadgeDismissal = createViewerStorageKey<Record<string, boolean>>(
  SOCIAL_SHARING_BADGE_HIGHLIGHT_KEY,
  {},
  isRecord,
);
