/*
 * Assembles a modal from two nested parts: an outer dialog element that takes the focus and
 * carries the label, and an inner panel that sets the dimensions. The panel also provides its size
 * through context, from which headers, bodies and footers inside it take theirs.
 */
import { clsx } from 'clsx';
import type { HTMLAttributes } from 'react';
import { MODAL_ROOT_HEADER_ID } from '#web/platform';
import { LayoutBox, type LayoutBoxProps } from '../layout';
import type { DataAttributes } from '../theme';
import styles from './modal.module.css';
import { type ModalSize, ModalSizeContext } from './modal-size';
import { useFocusOnMount } from './use-focus-on-mount';

/**
 * Only a default: an explicit `maxWidth` wins. Both tables need an entry for every `ModalSize`.
 */
const MAX_WIDTHS = { sm: '30rem', md: '60rem', lg: '80rem', xl: '100rem', full: '100%' };
const ELEVATIONS = { sm: 3, md: 4, lg: 5, xl: 5, full: 5 } as const;

export interface ModalWrapperProps extends LayoutBoxProps {
  size?: ModalSize;
}

/** The panel of a modal. */
export function ModalWrapper({
  size = 'md',
  maxWidth = MAX_WIDTHS[size],
  elevation = ELEVATIONS[size],
  background = 'base',
  ...rest
}: ModalWrapperProps) {
  return (
    <ModalSizeContext value={size}>
      <LayoutBox
        position="relative"
        display="flex"
        flexDirection="column"
        borderRadius="extra-large"
        fullWidth
        maxHeight="100%"
        {...rest}
        {...{ maxWidth, elevation, background }}
        className="vx-modal"
      />
    </ModalSizeContext>
  );
}

type ModalFrameProps = HTMLAttributes<HTMLDivElement> & DataAttributes;

/** The dialog element around a panel. Without a label of its own it is named by the `ModalHeader`. */
export function ModalFrame({ className, ...rest }: ModalFrameProps) {
  // `role` follows the spread, so a caller cannot change it. An `aria-label` suppresses the
  // reference to the header, which would otherwise take precedence over it.
  return (
    <div
      {...rest}
      ref={useFocusOnMount()}
      role="dialog"
      aria-modal
      aria-labelledby={rest['aria-labelledby'] ?? (rest['aria-label'] ? undefined : MODAL_ROOT_HEADER_ID)}
      tabIndex={-1}
      className={clsx(styles.frame, className)}
    />
  );
}

export interface ModalProps
  extends ModalFrameProps,
    Pick<ModalWrapperProps, 'size' | 'maxWidth' | 'elevation' | 'border' | 'background' | 'fullHeight'> {}

/** The root of a component given to `showModal`. With `maxWidth`, `size` is ignored. */
export function Modal({
  size,
  maxWidth,
  elevation,
  border,
  background,
  fullHeight,
  children,
  ...rest
}: ModalProps) {
  // With `maxWidth`, no size is passed on and the panel falls back to `md`: `size="sm"
  // maxWidth="40rem"` gives elevation 4 and medium sections.
  return (
    <ModalFrame {...rest}>
      <ModalWrapper
        {...{ elevation, border, background, fullHeight }}
        {...(maxWidth ? { maxWidth } : { size })}
      >
        {children}
      </ModalWrapper>
    </ModalFrame>
  );
}
