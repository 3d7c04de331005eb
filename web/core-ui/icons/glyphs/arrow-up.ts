/*
 * Builds the upward arrow icon from the app's shared path data.
 */
import { ARROW_UP } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconArrowUp = makeSourceIcon(createGlyph('SourceIconArrowUp', ARROW_UP));
