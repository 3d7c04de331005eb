import { createListeners } from '#app/platform';

const backlogs = createListeners();

/**
 * Registers an open chat's function that flushes its reliability events. Apart from the chat store, so that the app's
 * start doesn't load chat.
 */
export const addChatReliabilityBacklog = backlogs.add;

/** Flushes every chat's reliability events; called when the app leaves the foreground. */
export const flushAllChatReliabilityBacklogs = (): void => backlogs.notify();
