/*
 * Builds the hollow info notification icon from its own entry in the shared path data.
 */
import { NOTIFICATION_INFO_HOLLOW } from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from '../make-source-icon';

export const SourceIconNotificationInfoHollow = makeSourceIcon(
  createGlyph('SourceIconNotificationInfoHollow', NOTIFICATION_INFO_HOLLOW),
);
