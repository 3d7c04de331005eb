/*
 * Merges the two spec tables into one list of event types with their titles and the surfaces that
 * can show them. A type in both tables, such as raid, appears once and takes its title from the
 * events bar table.
 */
import { DEBUG_EVENTS_BAR_SPECS } from './events-bar-specs';
import { DEBUG_COMMUNITY_HIGHLIGHT_SPECS } from './highlight-specs';

export interface SimulatedTheatreEvent {
  type: string;
  title: string;
  /**
   * For example, raid has both flags set, while drops has only eventsBar.
   */
  surfaces: { communityHighlight: boolean; eventsBar: boolean };
}

/** Every type that either simulator knows, the highlights first. */
export const SIMULATED_THEATRE_EVENTS: readonly SimulatedTheatreEvent[] = Object.entries({
  ...DEBUG_COMMUNITY_HIGHLIGHT_SPECS,
  ...DEBUG_EVENTS_BAR_SPECS,
}).map(([type, { title }]) => ({
  type,
  title,
  surfaces: {
    communityHighlight: Object.hasOwn(DEBUG_COMMUNITY_HIGHLIGHT_SPECS, type),
    eventsBar: Object.hasOwn(DEBUG_EVENTS_BAR_SPECS, type),
  },
}));
