/*
 * Builds the add permissions icon from three inline subpaths. They share one string because an
 * inner outline can cut a hole only within its own path.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'm12.7 2.2 7 2.62A2 2 0 0 1 21 6.69v5.37a9 9 0 0 1-4.97 8.05l-3.36 1.67a1.5 1.5 0 0 1-1.34 0l-3.36-1.67A9 9 0 0 1 3 12.06V6.69a2 2 0 0 1 1.3-1.87l7-2.62a2 2 0 0 1 1.4 0M12 4.07 5 6.69v5.37a7 7 0 0 0 3.87 6.26L12 19.88l3.13-1.56A7 7 0 0 0 19 12.06V6.69zM12 8a1 1 0 0 1 1 1v2h2a1 1 0 1 1 0 2h-2v2a1 1 0 1 1-2 0v-2H9a1 1 0 1 1 0-2h2V9a1 1 0 0 1 1-1',
];

export const SourceIconPermissionsAdd = makeSourceIcon(createGlyph('SourceIconPermissionsAdd', PATHS));
