import { createListeners } from '#app/platform';

// In a module of its own: the app's start needs it, and must not load the chat store.
const backlogs = createListeners();

/** Registers an open chat's function that flushes its reliability events. */
export const addChatReliabilityBacklog = backlogs.add;

/** Flushes every chat's reliability events; called when the app leaves the foreground. */
export const flushAllChatReliabilityBacklogs = (): void => backlogs.notify();
