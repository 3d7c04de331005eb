/*
 * Builds the icon for a suspected ban evader from one inline string of five subpaths.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

/**
 * The second subpath cuts a hole in the first, so both must stay in one string. The last starts 6
 * below the fourth, at (18, 20).
 */
const PATHS = [
  'M11 2a5 5 0 1 0 0 10 5 5 0 0 0 0-10M8 7a3 3 0 1 1 6 0 3 3 0 0 1-6 0M4 18.5c0-.18.09-.49.41-.9q.48-.62 1.45-1.22a10 10 0 0 1 6.25-1.32 1 1 0 1 0 .2-2A13 13 0 0 0 11 13c-2.4 0-4.57.7-6.18 1.67a8 8 0 0 0-1.98 1.7A3.5 3.5 0 0 0 2 18.5c0 .85.41 1.51 1 1.99.56.45 1.3.74 2.09.95 1.58.42 3.68.56 5.91.56h.69a1 1 0 1 0-.03-2H11c-2.19 0-4.08-.14-5.4-.5a4 4 0 0 1-1.34-.57c-.22-.18-.26-.3-.26-.43M18 14a1 1 0 0 1 1 1v3a1 1 0 1 1-2 0v-3a1 1 0 0 1 1-1m0 6a1 1 0 0 0-.12 2H18a1 1 0 0 0 .12-2z',
];

export const SourceIconSuspiciousUserBanEvader = makeSourceIcon(
  createGlyph('SourceIconSuspiciousUserBanEvader', PATHS),
);
