/*
 * Assembles a notification panel: an icon with text, a close button beside them, action buttons
 * below and a coloured bar at the end. One `type` drives the icon, the link, the primary button
 * and the bar, and it is also provided through a context to whatever the caller passes as
 * children. The close button, the message and the actions are left out when their props are
 * missing.
 */
import { type CloseButtonProps, CoreDismissible } from '../buttons';
import { LayoutBox, type LayoutBoxProps } from '../layout';
import { colorToken, type NotificationType, NotificationTypeContext, token } from '../theme';
import styles from './notices.module.css';
import { NotificationActions, type NotificationActionsProps } from './notification-actions';
import { NotificationFigure, type NotificationFigureProps } from './notification-figure';
import { NOTIFICATION_LOOKS } from './notification-looks';
import { NotificationMessage, type NotificationMessageProps } from './notification-message';

export interface InFeatureNotificationProps extends LayoutBoxProps {
  type: NotificationType;
  /**
   * The `type` is omitted here and in `actions` because the panel passes its own, which keeps the
   * colours of all the parts in agreement.
   */
  message?: Omit<NotificationMessageProps, 'type'>;
  /**
   * Undefined gives the type's label, while false hides the icon from screen readers.
   */
  iconTitle?: NotificationFigureProps['title'];
  closeButton?: CloseButtonProps;
  actions?: Omit<NotificationActionsProps, 'type'>;
}

/**
 * Shared by the content and the actions so that their side edges line up. The actions set no top
 * padding, since the content's bottom padding already separates them.
 */
const PADDING = token('in-feature-notification-content-padding');

/** A panel inside a page that tells of an outcome. As an alert, it is read out when it mounts. */
export function InFeatureNotification({
  type,
  message,
  iconTitle,
  closeButton,
  actions,
  background = 'float',
  elevation = 3,
  role = 'alert',
  style,
  children,
  ...rest
}: InFeatureNotificationProps) {
  // The order of the props matters: `rest` may replace the overflow, colour and shrink settings
  // above it, but not the class name below it. The caller's `style` is merged last and can
  // override the border radius.
  return (
    <LayoutBox
      overflow="hidden"
      color="base"
      flexShrink={0}
      {...rest}
      {...{ role, background, elevation }}
      className="vx-in-feature-notification"
      style={{ borderRadius: token('in-feature-notification-border-radius'), ...style }}
    >
      <LayoutBox display="flex" alignItems="center">
        <LayoutBox
          display="flex"
          alignItems="flex-start"
          flexGrow={1}
          minWidth={0}
          gap={token('space-0075')}
          padding={PADDING}
        >
          <NotificationFigure type={type} title={iconTitle} size={20} margin={{ top: '1px' }} />
          <LayoutBox fullWidth minWidth={0}>
            <NotificationTypeContext value={type}>
              {children}
              {message && <NotificationMessage {...message} type={type} />}
            </NotificationTypeContext>
          </LayoutBox>
        </LayoutBox>
        {closeButton && (
          <LayoutBox
            className="vx-in-feature-notification__close-button"
            alignSelf="stretch"
            padding={token('in-feature-notification-close-button-padding')}
          >
            <CoreDismissible {...closeButton} size="small" variant="secondary" />
          </LayoutBox>
        )}
      </LayoutBox>
      {actions && (
        <LayoutBox padding={{ x: PADDING, bottom: PADDING }}>
          <NotificationActions {...actions} type={type} />
        </LayoutBox>
      )}
      <div className={styles.bar} style={{ background: colorToken(NOTIFICATION_LOOKS[type].borderColor) }} />
    </LayoutBox>
  );
}
