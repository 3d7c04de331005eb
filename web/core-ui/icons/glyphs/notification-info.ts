/*
 * Builds the info notification icon component from the app's shared path data.
 */
import { NOTIFICATION_INFO } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNotificationInfo = makeSourceIcon(
  createGlyph('SourceIconNotificationInfo', NOTIFICATION_INFO),
);
