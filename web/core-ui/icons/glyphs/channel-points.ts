/*
 * Builds the channel points icon component from the app's shared path data.
 */
import { CHANNEL_POINTS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconChannelPoints = makeSourceIcon(createGlyph('SourceIconChannelPoints', CHANNEL_POINTS));
