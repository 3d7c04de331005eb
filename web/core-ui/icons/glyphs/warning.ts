/*
 * Turns the app's `WARNING` paths into a 24-unit icon component.
 */
import { WARNING } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconWarning = makeSourceIcon(createGlyph('SourceIconWarning', WARNING));
