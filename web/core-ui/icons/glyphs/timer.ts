/*
 * Turns the app's `TIMER` paths into a 24-unit icon component.
 */
import { TIMER } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconTimer = makeSourceIcon(createGlyph('SourceIconTimer', TIMER));
