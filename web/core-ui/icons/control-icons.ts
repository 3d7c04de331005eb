import * as shared from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from './make-source-icon';
import * as own from './paths';

// The glyphs of the design system's own controls.

export const CloseIcon = makeSourceIcon(createGlyph('CloseIcon', shared.CLOSE));
export const CheckIcon = makeSourceIcon(createGlyph('CheckIcon', shared.CHECK));
export const PreviousArrowIcon = makeSourceIcon(createGlyph('PreviousArrowIcon', shared.ANGLE_LEFT));
export const NextArrowIcon = makeSourceIcon(createGlyph('NextArrowIcon', shared.ANGLE_RIGHT));
export const DropDownArrowIcon = makeSourceIcon(createGlyph('DropDownArrowIcon', shared.ANGLE_DOWN));
export const DropUpArrowIcon = makeSourceIcon(createGlyph('DropUpArrowIcon', shared.ANGLE_UP));
export const ExternalLinkIcon = makeSourceIcon(createGlyph('ExternalLinkIcon', shared.POPOUT));
export const PrivateSettingIcon = makeSourceIcon(createGlyph('PrivateSettingIcon', shared.VISIBILITY_HIDDEN));
export const SortAscendingIcon = makeSourceIcon(createGlyph('SortAscendingIcon', own.SORT_ASCENDING));
export const SortDescendingIcon = makeSourceIcon(createGlyph('SortDescendingIcon', shared.SORT_DESCENDING));
export const UnsortedIcon = makeSourceIcon(createGlyph('UnsortedIcon', own.UNSORTED));
