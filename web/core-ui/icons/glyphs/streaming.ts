/*
 * Builds the streaming icon component from the app's shared path data.
 */
import { STREAMING } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconStreaming = makeSourceIcon(createGlyph('SourceIconStreaming', STREAMING));
