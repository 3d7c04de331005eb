/*
 * Builds the ban icon component from the app's shared path data.
 */
import { BAN } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconBan = makeSourceIcon(createGlyph('SourceIconBan', BAN));
