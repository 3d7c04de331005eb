/*
 * Builds the channels navigation icon component from the app's shared path data.
 */
import { NAV_CHANNELS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNavChannels = makeSourceIcon(createGlyph('SourceIconNavChannels', NAV_CHANNELS));
