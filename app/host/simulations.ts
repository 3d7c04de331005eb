// What the host's developer menu may ask for.

export const SIMULATED_CALLOUT_TYPES = [
  'chat-prompt-top-two',
  'chat-prompt-top-one',
  'chat-prompt-side',
  'chat-prompt-paged',
  'drop-earned',
  'watch-streak-reached',
  'share-resub',
  'partner-anniversary',
  'affiliate-anniversary',
  'first-stream-anniversary',
  'creator-birthday',
  'pinned-chat',
  'poll',
  'raid',
  'request-to-join',
  'community-gift',
  'shared-chat',
  'shoutout',
] as const;
/**
 * Derived from the array, so a string added there joins this union too. Without `as const` the
 * type would widen to plain `string`.
 */
export type SimulatedCalloutType = (typeof SIMULATED_CALLOUT_TYPES)[number];

export const SIMULATED_ZELVANE_SCENARIOS = ['regular', 'golden', 'treasure', 'shared'] as const;
/**
 * One of the four scenario strings, again read off its array.
 */
export type SimulatedZelvaneScenario = (typeof SIMULATED_ZELVANE_SCENARIOS)[number];
