/*
 * Turns the app's `TROPHY` paths into a 24-unit icon component.
 */
import { TROPHY } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconTrophy = makeSourceIcon(createGlyph('SourceIconTrophy', TROPHY));
