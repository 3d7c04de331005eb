/*
 * Builds the icon for a suspicious user with a shared ban from one inline string of six subpaths.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

/**
 * The inner outlines come before the outer ones they hollow out. Relative moves chain some of
 * them: the second starts at (11, 2), from (8, 7).
 */
const PATHS = [
  'M8 7a3 3 0 1 1 6 0 3 3 0 0 1-6 0m3-5a5 5 0 1 0 0 10 5 5 0 0 0 0-10M4 18.5c0-.18.09-.49.41-.9q.48-.62 1.45-1.22a10 10 0 0 1 6.25-1.32 1 1 0 1 0 .2-2A13 13 0 0 0 11 13c-2.4 0-4.57.7-6.18 1.67a8 8 0 0 0-1.98 1.7A3.5 3.5 0 0 0 2 18.5c0 .85.41 1.51 1 1.99.56.45 1.3.74 2.09.95a25 25 0 0 0 6.6.55 1 1 0 1 0-.03-2L11 20c-2.19 0-4.08-.14-5.4-.5a4 4 0 0 1-1.34-.57c-.22-.18-.26-.3-.26-.43m12.07-1.02a2 2 0 0 0 2.45 2.45zm1.41-1.41 2.45 2.45a2 2 0 0 0-2.45-2.45M14 18a4 4 0 1 1 8 0 4 4 0 0 1-8 0',
];

export const SourceIconSuspiciousUserSharedBan = makeSourceIcon(
  createGlyph('SourceIconSuspiciousUserSharedBan', PATHS),
);
