/*
 * Builds the success notification icon component from the app's shared path data.
 */
import { NOTIFICATION_SUCCESS } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNotificationSuccess = makeSourceIcon(
  createGlyph('SourceIconNotificationSuccess', NOTIFICATION_SUCCESS),
);
