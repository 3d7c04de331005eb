export const MARQUEE_START_DELAY_MS = 1200;
export const MARQUEE_FADE_IN_MS = 200;
export const MARQUEE_SCROLL_MS = 6000;
const ANNOUNCEMENT_HOLD_MS = 1000;
export const ANNOUNCEMENT_FADE_OUT_MS = 200;

/** How long a card lasts while it isn't running its announcement: out of view, or expanded. */
export const UNANNOUNCED_SECONDS = 30;

export const announcementLifetimeMs = (scrollMs: number): number =>
  MARQUEE_START_DELAY_MS + MARQUEE_FADE_IN_MS + scrollMs + ANNOUNCEMENT_HOLD_MS + ANNOUNCEMENT_FADE_OUT_MS;
