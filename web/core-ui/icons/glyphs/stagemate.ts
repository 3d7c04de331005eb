/*
 * Builds the stagemate icon component from the app's shared path data.
 */
import { STAGEMATE } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconStagemate = makeSourceIcon(createGlyph('SourceIconStagemate', STAGEMATE));
