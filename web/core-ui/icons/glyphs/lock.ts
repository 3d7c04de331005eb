/*
 * Builds the lock icon component from the app's shared path data.
 */
import { LOCK } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconLock = makeSourceIcon(createGlyph('SourceIconLock', LOCK));
