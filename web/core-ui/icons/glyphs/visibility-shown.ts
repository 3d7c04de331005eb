/*
 * Turns the app's `VISIBILITY_SHOWN` paths into a 24-unit icon component.
 */
import { VISIBILITY_SHOWN } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconVisibilityShown = makeSourceIcon(
  createGlyph('SourceIconVisibilityShown', VISIBILITY_SHOWN),
);
