/*
 * Turns the app's `VOLUME_MAX` paths into a 24-unit icon component.
 */
import { VOLUME_MAX } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconVolumeMax = makeSourceIcon(createGlyph('SourceIconVolumeMax', VOLUME_MAX));
