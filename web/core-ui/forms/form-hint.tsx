/*
 * Draws a hint as a row with an icon and a text, whose look follows from the status.
 */
import type { ReactNode } from 'react';
import {
  DecorativeIcon,
  SourceIconNotificationError,
  SourceIconNotificationSuccess,
  SourceIconNotificationWarning,
} from '../icons';
import { LayoutBox, type LayoutBoxProps, TextElement } from '../layout';
import { overlayAware } from '../theme';
import type { FieldStatus } from './form-group-context';

/**
 * Other layout props go to the row, while `id` goes to the text, so that a description by id
 * leaves out the icon.
 */
export interface FormHintProps extends LayoutBoxProps {
  hint: ReactNode;
  status?: FieldStatus;
  /** The id of the hint's text, for a control's `aria-describedby`. */
  id?: string;
}

/**
 * A new `FieldStatus` needs an entry here, as the component looks it up by name.
 */
const LOOKS = {
  success: { color: 'success', icon: SourceIconNotificationSuccess },
  warning: { color: 'warn', icon: SourceIconNotificationWarning },
  error: { color: 'error', icon: SourceIconNotificationError },
} as const;

/** The hint line under a control. */
export const FormHintComponent = overlayAware(function FormHintComponent({
  hint,
  status,
  id,
  ...rest
}: FormHintProps) {
  // Without a status there is no icon, and the colour falls back to 'alt-2'.
  const look = status && LOOKS[status];
  return (
    <LayoutBox display="flex" alignItems="center" gap={0.5} color={look?.color ?? 'alt-2'} {...rest}>
      {look && <DecorativeIcon icon={look.icon} size={18} />}
      <TextElement id={id} flexGrow={1} minWidth={0} fontSize="font-size-5">
        {hint}
      </TextElement>
    </LayoutBox>
  );
});
