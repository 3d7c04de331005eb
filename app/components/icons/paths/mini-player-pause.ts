/**
 * The bars cover x 6 to 10 and 14 to 18, without overlap.
 */
export const MINI_PLAYER_PAUSE = [
  'M9 3a1 1 0 0 1 1 1v16a1 1 0 0 1-1 1H7a1 1 0 0 1-1-1V4a1 1 0 0 1 1-1Zm8 0a1 1 0 0 1 1 1v16a1 1 0 0 1-1 1h-2a1 1 0 0 1-1-1V4a1 1 0 0 1 1-1Z',
];
