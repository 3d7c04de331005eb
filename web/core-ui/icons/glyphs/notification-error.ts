/*
 * Builds the error notification icon component from the app's shared path data.
 */
import { NOTIFICATION_ERROR } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNotificationError = makeSourceIcon(
  createGlyph('SourceIconNotificationError', NOTIFICATION_ERROR),
);
