/*
 * Lays out one or two small buttons, with the primary first in the document and the reversed row
 * placing it at the end of the line. The primary button is coloured by the notification type
 * unless it names a type of its own, which selects a plain `Button` instead. In a narrow layout
 * the buttons and their row take the full width.
 */
import { use } from 'react';
import { Button, type ButtonProps, type ButtonType, UtilityButton } from '../buttons';
import { LayoutBox } from '../layout';
import { type NotificationType, useNarrowLayout } from '../theme';
import { CalloutOrientationContext } from './callout-orientation';
import { NOTIFICATION_LOOKS } from './notification-looks';

/** The props that `Button` and `UtilityButton` share. */
export type ActionButtonProps = Omit<
  ButtonProps,
  'type' | 'variant' | 'state' | 'purchase' | 'dropdown' | 'statusAlertIcon' | 'statusAlertText'
>;

interface NotificationButton extends ActionButtonProps {
  type?: ButtonType;
}

export interface NotificationActionsProps {
  /** Colours the primary button, unless that names a `type` of its own. */
  type?: NotificationType;
  primaryButton: NotificationButton;
  secondaryButton?: NotificationButton;
}

export function NotificationActions({ type, primaryButton, secondaryButton }: NotificationActionsProps) {
  const narrow = useNarrowLayout();
  // Wrapping needs both a column callout and a narrow layout. Outside a callout the context is
  // undefined, so the buttons stay on one line.
  const wrap = use(CalloutOrientationContext) === 'column' && narrow;
  const shared = { size: 'small', fullWidth: narrow } as const;
  // Here `type` names a look, which the button components take as `variant`, so it is separated
  // from the props that are spread.
  const { type: primaryType, ...primary } = primaryButton;
  const { type: secondaryType = 'secondary', ...secondary } = secondaryButton ?? {};
  return (
    <LayoutBox
      display="flex"
      flexDirection="row-reverse"
      flexWrap={wrap ? 'wrap' : 'nowrap'}
      fullWidth={narrow}
      gap={1}
    >
      {type && !primaryType ? (
        <UtilityButton {...shared} {...primary} variant={NOTIFICATION_LOOKS[type].buttonVariant} />
      ) : (
        <Button {...shared} {...primary} variant={primaryType} />
      )}
      {secondaryButton && <Button {...shared} {...secondary} variant={secondaryType} />}
    </LayoutBox>
  );
}
