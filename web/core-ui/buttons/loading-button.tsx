import { clsx } from 'clsx';
import type { MouseEvent } from 'react';
import { formatMessage } from '#web/platform';
import { CheckIcon } from '../icons';
import { HiddenText } from '../layout';
import { LoadingSpinner } from '../motion';
import type { ValueOf } from '../theme';
import { ButtonContent, type ButtonContentProps, ButtonIcon } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';
import styles from './variants.module.css';

export const LoadingButtonStatus = { Default: 'default', Loading: 'loading', Success: 'success' } as const;
export type LoadingButtonStatus = ValueOf<typeof LoadingButtonStatus>;

export interface LoadingButtonProps extends CoreButtonProps, ButtonContentProps {
  loadingStatus?: LoadingButtonStatus;
}

/** Ignores a click, and stops the submission of a form, whether by a press or by Enter in one of its fields. */
function ignoreClick(event: MouseEvent) {
  event.preventDefault();
  event.stopPropagation();
}

/** Shows a spinner or a check in place of its label, at the label's width. */
export function LoadingButton({
  loadingStatus = 'default',
  icon,
  dropdown,
  children,
  ...rest
}: LoadingButtonProps) {
  const covered = loadingStatus !== 'default';
  return (
    <CoreButton
      {...rest}
      // Not `disabled`, which would take the keyboard focus away.
      {...(loadingStatus === 'loading' && { 'aria-disabled': true, 'aria-busy': true, onClick: ignoreClick })}
      variant={loadingStatus === 'success' ? 'success' : rest.variant}
    >
      <span className={clsx(styles.content, covered && styles.covered)}>
        <ButtonContent icon={icon} dropdown={dropdown} size={rest.size}>
          {children}
        </ButtonContent>
      </span>
      {loadingStatus === 'loading' && (
        <span className={styles.cover} aria-hidden>
          <LoadingSpinner size={18} inheritColor />
        </span>
      )}
      {loadingStatus === 'success' && (
        <span className={styles.cover}>
          <ButtonIcon icon={CheckIcon} size={rest.size} />
          <HiddenText>{formatMessage('Done', { _: 'LoadingButton' })}</HiddenText>
        </span>
      )}
    </CoreButton>
  );
}
