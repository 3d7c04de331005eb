/*
 * Builds the external link icon from the shared `POPOUT` outline.
 */
import { POPOUT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const ExternalLinkIcon = makeSourceIcon(createGlyph('ExternalLinkIcon', POPOUT));
