/*
 * Builds the warning notification icon component from the app's shared path data.
 */
import { NOTIFICATION_WARNING } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNotificationWarning = makeSourceIcon(
  createGlyph('SourceIconNotificationWarning', NOTIFICATION_WARNING),
);
