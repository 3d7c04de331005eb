/*
 * Turns the app's `WEBCAM` paths into a 24-unit icon component.
 */
import { WEBCAM } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconWebcam = makeSourceIcon(createGlyph('SourceIconWebcam', WEBCAM));
