import { clsx } from 'clsx';
import { type MouseEvent, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { formatMessage, getDeviceInfo } from '#web/platform';
import { LayoutBox, type Spacing } from '../layout';
import styles from './notices.module.css';
import type { ActionButtonProps } from './notification-actions';
import { SnackbarActions, SnackbarMessage, SnackbarPanel, type SnackbarType } from './snackbar-panel';
import { snackbarQueue } from './snackbar-queue';

const DESKTOP_DURATIONS_MS = { success: 4000, info: 10_000, warning: 60_000, error: 60_000 };

/** How long a snackbar stays, in milliseconds. */
export function getSnackbarDefaultDuration(
  type: SnackbarType,
  isMobile: boolean,
  hasButton: boolean,
): number {
  if (isMobile) return hasButton ? 5000 : 3000;
  return DESKTOP_DURATIONS_MS[type];
}

export interface SnackbarItemProps {
  /** Its key in the queue. */
  id: string;
  type: SnackbarType;
  message: ReactNode;
  buttonProps?: ActionButtonProps;
  /** How long the snackbar stays, in milliseconds. */
  duration?: number;
  /** Whether it has a close button. By default all but success snackbars have one. */
  dismissable?: boolean;
  onDismiss?: () => void;
  onTimeout?: () => void;
  /** Removes the snackbar on a click on its button, if that has an `onClick`. */
  shouldDismissOnClick?: boolean;
  showProgressBar?: boolean;
  fullWidth?: boolean;
  margin?: Spacing;
}

const OWNER = { _: 'SnackbarItem' };

const dismissLabel = (message: ReactNode) =>
  typeof message === 'string'
    ? formatMessage('Dismiss: {message}', { message }, OWNER)
    : formatMessage('Dismiss', OWNER);

/** A snackbar for `snackbarQueue`. It removes itself when its time is up, and waits while the pointer or the focus is on it. */
export function SnackbarItem({ id, type, message, buttonProps, dismissable, ...props }: SnackbarItemProps) {
  const [isMobile] = useState(() => getDeviceInfo().deviceType === 'MOBILE');
  const duration = props.duration ?? getSnackbarDefaultDuration(type, isMobile, Boolean(buttonProps));
  const [isHovered, setIsHovered] = useState(false);
  const [hasFocus, setHasFocus] = useState(false);
  const isInUse = isHovered || hasFocus;

  /** Removes the snackbar before the callback runs, so that the callback can add another with the same id. */
  function leave(callback?: () => void) {
    snackbarQueue.removeSnackbarFromQueue(id);
    callback?.();
  }

  const timeOut = useEffectEvent(() => leave(props.onTimeout));
  useEffect(() => {
    if (isInUse) return;
    const timer = setTimeout(() => timeOut(), duration);
    return () => clearTimeout(timer);
  }, [isInUse, duration]);

  function handleAction(event: MouseEvent<HTMLElement>) {
    if (!buttonProps?.onClick) return;
    if (props.shouldDismissOnClick) leave();
    buttonProps.onClick(event);
  }

  return (
    <LayoutBox
      className={clsx('snackbar-item__container', styles.snackbarItem)}
      display="flex"
      justifyContent={type === 'success' && !buttonProps ? 'center' : 'space-between'}
      fullWidth={props.fullWidth}
      maxWidth="100%"
      margin={props.margin ?? { bottom: 1 }}
    >
      <LayoutBox
        fullWidth={props.fullWidth}
        minWidth={0}
        textAlign={dismissable === false ? 'start' : undefined}
        onPointerEnter={() => setIsHovered(true)}
        onPointerLeave={() => setIsHovered(false)}
        onFocus={() => setHasFocus(true)}
        onBlur={() => setHasFocus(false)}
      >
        <SnackbarPanel
          type={type}
          message={<SnackbarMessage title={message} />}
          actions={
            buttonProps && <SnackbarActions primaryButton={{ ...buttonProps, onClick: handleAction }} />
          }
          closeButton={
            (dismissable ?? type !== 'success')
              ? { 'aria-label': dismissLabel(message), onClick: () => leave(props.onDismiss) }
              : undefined
          }
          showProgressBar={props.showProgressBar}
          timeoutDuration={duration}
          paused={isInUse}
        />
      </LayoutBox>
    </LayoutBox>
  );
}
