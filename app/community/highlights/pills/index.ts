export { useCurrentMiniEventsPillPresence } from './current-pill';
export { MiniEventsPills, type MiniEventsPillsProps } from './mini-events-pills';
export { getMiniEventsPillIcon, getMiniEventsPillName } from './names';
export { NewEventPill } from './new-event-pill';
export { PILL_HEIGHT } from './pill-face';
