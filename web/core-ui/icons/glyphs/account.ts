/*
 * Builds the account icon component from the app's shared path data.
 */
import { ACCOUNT } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconAccount = makeSourceIcon(createGlyph('SourceIconAccount', ACCOUNT));
