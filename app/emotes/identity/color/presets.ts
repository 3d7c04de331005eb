/*
 * Holds the fixed choice of username colours, each paired with a translatable name, and tells
 * whether a given colour is one of them. The test searches the same list that is exported for
 * display, so adding an entry there is enough for both.
 */
import type { MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';

/**
 * Translations are found by id, so a changed id falls back to the English text until the
 * translations use it too.
 */
const names = defineMessages({
  red: { id: 'UsernameColor.red', defaultMessage: 'Red' },
  blue: { id: 'UsernameColor.blue', defaultMessage: 'Blue' },
  green: { id: 'UsernameColor.green', defaultMessage: 'Green' },
  firebrick: { id: 'UsernameColor.firebrick', defaultMessage: 'Firebrick' },
  coral: { id: 'UsernameColor.coral', defaultMessage: 'Coral' },
  yellowGreen: { id: 'UsernameColor.yellowGreen', defaultMessage: 'Yellow Green' },
  orangeRed: { id: 'UsernameColor.orangeRed', defaultMessage: 'Orange Red' },
  seaGreen: { id: 'UsernameColor.seaGreen', defaultMessage: 'Sea Green' },
  goldenrod: { id: 'UsernameColor.goldenrod', defaultMessage: 'Goldenrod' },
  chocolate: { id: 'UsernameColor.chocolate', defaultMessage: 'Chocolate' },
  cadetBlue: { id: 'UsernameColor.cadetBlue', defaultMessage: 'Cadet Blue' },
  dodgerBlue: { id: 'UsernameColor.dodgerBlue', defaultMessage: 'Dodger Blue' },
  hotPink: { id: 'UsernameColor.hotPink', defaultMessage: 'Hot Pink' },
  blueViolet: { id: 'UsernameColor.blueViolet', defaultMessage: 'Blue Violet' },
  springGreen: { id: 'UsernameColor.springGreen', defaultMessage: 'Spring Green' },
});

interface UsernameColorOption {
  message: MessageDescriptor;
  /**
   * Must be "#RRGGBB" in upper case. The preset test converts only its argument, so an entry with
   * lower-case letters would never match.
   */
  hex: string;
}

/** The colours that everybody may use, in display order. */
export const USERNAME_COLOR_OPTIONS: readonly UsernameColorOption[] = [
  { message: names.red, hex: '#FF0000' },
  { message: names.blue, hex: '#0000FF' },
  { message: names.green, hex: '#008000' },
  { message: names.firebrick, hex: '#B22222' },
  { message: names.coral, hex: '#FF7F50' },
  { message: names.yellowGreen, hex: '#9ACD32' },
  { message: names.orangeRed, hex: '#FF4500' },
  { message: names.seaGreen, hex: '#2E8B57' },
  { message: names.goldenrod, hex: '#DAA520' },
  { message: names.chocolate, hex: '#D2691E' },
  { message: names.cadetBlue, hex: '#5F9EA0' },
  { message: names.dodgerBlue, hex: '#1E90FF' },
  { message: names.hotPink, hex: '#FF69B4' },
  { message: names.blueViolet, hex: '#8A2BE2' },
  { message: names.springGreen, hex: '#00FF7F' },
];

/**
 * Compares whole strings, whatever the case of the argument: "#ff7f50" turns into "#FF7F50" and
 * matches Coral. A colour without its "#" gives false.
 */
export const isPresetUsernameColor = (color: string): boolean =>
  USERNAME_COLOR_OPTIONS.some(({ hex }) => hex === color.toUpperCase());
