/*
 * Builds the timeout icon from the shared `HOUR_GLASS` outline.
 */
import { HOUR_GLASS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconTimeout = makeSourceIcon(createGlyph('SourceIconTimeout', HOUR_GLASS));
