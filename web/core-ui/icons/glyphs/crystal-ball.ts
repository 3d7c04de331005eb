/*
 * Builds the crystal ball icon component from the app's shared path data.
 */
import { CRYSTAL_BALL } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconCrystalBall = makeSourceIcon(createGlyph('SourceIconCrystalBall', CRYSTAL_BALL));
