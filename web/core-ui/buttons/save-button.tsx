/*
 * Turns the status of a form into props for `Button` and picks the label. The status supplies
 * defaults only: the caller's props and children replace them.
 */
import { formatMessage } from '#web/platform';
import type { ValueOf } from '../theme';
import { Button, type ButtonProps } from './button';

export const SaveButtonStatus = {
  NoChanges: 0,
  DirtyChanges: 1,
  Working: 2,
  Success: 3,
  Error: 4,
  Default: 5,
} as const;
export type SaveButtonStatus = ValueOf<typeof SaveButtonStatus>;

/**
 * DirtyChanges and Default have no entry, and spreading the undefined result adds nothing.
 */
const PROPS_BY_STATUS: Partial<Record<SaveButtonStatus, ButtonProps>> = {
  [SaveButtonStatus.NoChanges]: { disabled: true },
  [SaveButtonStatus.Working]: { state: 'loading' },
  [SaveButtonStatus.Success]: { state: 'success' },
  [SaveButtonStatus.Error]: { variant: 'alert' },
};

/** The button of a settings form, driven by the form's status. */
export function SaveButton({ status, children, ...rest }: ButtonProps & { status: SaveButtonStatus }) {
  // The leading `state` keeps the key present for every status, so going from Working to Success
  // does not remount the button.
  return (
    <Button state="default" {...PROPS_BY_STATUS[status]} {...rest}>
      {children ??
        (status === SaveButtonStatus.Error
          ? formatMessage('Error', { _: 'Save Button' })
          : formatMessage('Save', { _: 'Save Button' }))}
    </Button>
  );
}
