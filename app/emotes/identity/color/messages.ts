/*
 * Declares the labels of the colour chooser as message descriptors, each with an id for finding
 * the translation and an English text to fall back on.
 */
import { defineMessages } from '#app/components';

export const messages = defineMessages({
  nameColor: { id: 'ColorChooser.nameColor', defaultMessage: 'Name Color' },
  custom: { id: 'ColorChooser.custom', defaultMessage: 'Custom Color' },
  unlock: { id: 'ColorChooser.unlock', defaultMessage: 'Unlock with Nimbo' },
  edit: { id: 'ColorChooser.edit', defaultMessage: 'Edit' },
  hex: { id: 'ColorChooser.hex', defaultMessage: 'Hex color' },
  cancel: { id: 'ColorChooser.cancel', defaultMessage: 'Cancel' },
  save: { id: 'ColorChooser.save', defaultMessage: 'Save' },
});
