/*
 * Builds the friends icon component from the app's shared path data.
 */
import { FRIENDS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconFriends = makeSourceIcon(createGlyph('SourceIconFriends', FRIENDS));
