/*
 * Builds the private setting icon from the shared `VISIBILITY_HIDDEN` outline.
 */
import { VISIBILITY_HIDDEN } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const PrivateSettingIcon = makeSourceIcon(createGlyph('PrivateSettingIcon', VISIBILITY_HIDDEN));
