import { LayoutBox, type LayoutBoxProps } from '../layout';
import { colorToken, type NotificationType } from '../theme';
import { NOTIFICATION_LOOKS, useNotificationTypeLabel } from './notification-looks';

export interface NotificationFigureProps extends Omit<LayoutBoxProps, 'title'> {
  type: NotificationType;
  /** What screen readers say; the type's label by default. False hides the icon from them. */
  title?: string | false;
  size?: number;
}

/** The icon of a notification type, in its colour. */
export function NotificationFigure({ type, title, size, style, ...rest }: NotificationFigureProps) {
  const { icon: Icon, iconColor } = NOTIFICATION_LOOKS[type];
  const label = useNotificationTypeLabel(type);
  return (
    <LayoutBox
      className="vx-notification-figure"
      display="flex"
      {...rest}
      style={{ color: colorToken(iconColor), ...style }}
    >
      {title === false ? (
        <Icon size={size} role="presentation" aria-hidden />
      ) : (
        <Icon size={size} role="img" title={title ?? label} />
      )}
    </LayoutBox>
  );
}
