/*
 * Builds the raid icon component from the app's shared path data.
 */
import { RAID } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconRaid = makeSourceIcon(createGlyph('SourceIconRaid', RAID));
