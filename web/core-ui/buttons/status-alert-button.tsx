import type { ReactNode } from 'react';
import type { IconSource } from '../icons';
import { ButtonContent, type ButtonContentProps, ButtonIcon } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';
import styles from './variants.module.css';

export interface StatusAlertProps {
  statusAlertIcon?: IconSource;
  statusAlertText?: ReactNode;
}

/** A button with a badge after its label that tells a status, such as a count of open requests. */
export function StatusAlertButton({
  statusAlertIcon,
  statusAlertText,
  icon,
  dropdown,
  children,
  ...rest
}: CoreButtonProps & ButtonContentProps & StatusAlertProps) {
  return (
    <CoreButton {...rest}>
      <ButtonContent icon={icon} dropdown={dropdown} size={rest.size}>
        {children}
      </ButtonContent>
      <span className={styles.statusAlert}>
        {statusAlertIcon && <ButtonIcon icon={statusAlertIcon} size="small" />}
        {statusAlertText}
      </span>
    </CoreButton>
  );
}
