/*
 * Sends the general interaction event and defines the Track type that the sibling trackers take as
 * their first parameter. Empty or null optional fields are left out of the event.
 */
import type { AnalyticsClient } from '#app/platform';

export type Track = AnalyticsClient['track'];

export const UI_INTERACTION_EVENT = 'ui_interaction';
export const THEATRE_SCREEN_NAME = 'theater_mode';

export interface UiInteraction {
  screenName: string;
  /**
   * Also extends the location: "browse" with "row" gives "browse#row", and without a sub-screen it
   * is just "browse".
   */
  subScreen?: string | null;
  itemName: string;
  cellName?: string | null;
  /** The kind of interaction. Defaults to "tap". */
  interaction?: string | null;
  interactionMedium?: string | null;
}

export function trackUiInteraction(track: Track, input: UiInteraction): void {
  const { screenName, subScreen, itemName, cellName, interaction, interactionMedium } = input;
  track(UI_INTERACTION_EVENT, {
    interaction: interaction ?? 'tap',
    screen_name: screenName,
    ...(subScreen && { sub_screen: subScreen }),
    item_name: itemName,
    ...(cellName && { cell_name: cellName }),
    ...(interactionMedium && { interaction_medium: interactionMedium }),
    location: subScreen ? `${screenName}#${subScreen}` : screenName,
  });
}

/**
 * The screen name comes after the spread, so it wins even if an untyped caller passes another.
 */
export const trackTheatreUiInteraction = (track: Track, input: Omit<UiInteraction, 'screenName'>): void =>
  trackUiInteraction(track, { ...input, screenName: THEATRE_SCREEN_NAME });
