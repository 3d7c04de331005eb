import type { ZelvaneEmote } from '../../kernel';

export const ZELVANE_CONTRIBUTIONS_DWELL_MS = 15_000;
export const ZELVANE_SHARED_LEAVING_DWELL_MS = 10_000;
export const ZELVANE_SCROLL_DURATION_MS = 8000;

export const ZELVANE_FALLBACK_EMOTE_ID = '7101';
/** The emote of a train that names none of its own. */
export const ZELVANE_FALLBACK_EMOTE: ZelvaneEmote = { id: ZELVANE_FALLBACK_EMOTE_ID, token: 'ZelToot' };

/** The order of every list that has one entry for each source. */
export const CONDUCTOR_SOURCES = ['SUBS', 'ZIBS'] as const;
