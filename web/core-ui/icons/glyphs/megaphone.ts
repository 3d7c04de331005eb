/*
 * Builds the megaphone icon component from the app's shared path data.
 */
import { MEGAPHONE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconMegaphone = makeSourceIcon(createGlyph('SourceIconMegaphone', MEGAPHONE));
