/*
 * Turns the app's `WHATS_HOT` paths into a 24-unit icon component.
 */
import { WHATS_HOT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconWhatsHot = makeSourceIcon(createGlyph('SourceIconWhatsHot', WHATS_HOT));
