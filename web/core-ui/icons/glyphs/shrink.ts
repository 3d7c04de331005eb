/*
 * Builds the shrink icon from the shared `FIT` outline.
 */
import { FIT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconShrink = makeSourceIcon(createGlyph('SourceIconShrink', FIT));
