/*
 * Lays out the scrolling body of a modal and the button row beneath it. Both parts resolve their
 * size through `useModalSize`, and only `sm` changes their spacing and button widths.
 */
import type { ReactNode } from 'react';
import { Button, type ButtonProps } from '../buttons';
import { LayoutBox, type LayoutProps } from '../layout';
import type { DataAttributes } from '../theme';
import { type ModalSize, useModalSize } from './modal-size';

interface SectionProps extends Pick<LayoutProps, 'padding'>, DataAttributes {
  size?: ModalSize;
}

export interface ModalBodyProps extends SectionProps, Pick<LayoutProps, 'overflow'> {
  children?: ReactNode;
}

/** The part of a modal that scrolls. */
export function ModalBody({ size, padding, overflow = 'auto', ...rest }: ModalBodyProps) {
  // `padding={0}` is kept, since only null or undefined selects the default: sides of 2 when
  // small, otherwise 3 with 2 above and below.
  const isSmall = useModalSize(size) === 'sm';
  return (
    <LayoutBox
      {...rest}
      flexGrow={1}
      overflow={overflow}
      padding={padding ?? (isSmall ? { x: 2 } : { x: 3, y: 2 })}
    />
  );
}

export interface ModalFooterProps extends SectionProps {
  primaryButtonProps: ButtonProps;
  secondaryButtonProps?: ButtonProps;
}

export function ModalFooter({
  primaryButtonProps,
  secondaryButtonProps,
  size,
  padding = 2,
  ...rest
}: ModalFooterProps) {
  const isSmall = useModalSize(size) === 'sm';
  // The button's own props come last, so they can override the size and `fullWidth`.
  const renderButton = (props: ButtonProps) => (
    <LayoutBox flexGrow={isSmall ? 1 : 0} maxWidth="100%">
      <Button size={isSmall ? 'small' : 'default'} fullWidth {...props} />
    </LayoutBox>
  );
  // The reversed row puts the primary button first in the focus order but at the far end of the
  // line.
  return (
    <LayoutBox
      {...rest}
      display="flex"
      flexDirection="row-reverse"
      flexWrap="wrap"
      flexShrink={0}
      alignItems="center"
      gap={isSmall ? 0.5 : 1}
      padding={padding}
      fullWidth
    >
      {renderButton({ variant: 'primary', ...primaryButtonProps })}
      {secondaryButtonProps && renderButton({ variant: 'secondary', ...secondaryButtonProps })}
    </LayoutBox>
  );
}
