/*
 * Renders the top row of a modal: a title, an optional close button and an optional picture behind
 * both. The size, given directly or inherited from the enclosing modal, selects the title's
 * element and alignment and the button's size. With a picture the title turns invisible but keeps
 * its space and its id, so it can still label the dialog.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { MODAL_ROOT_HEADER_ID } from '#web/platform';
import { type CloseButtonProps, CoreDismissible } from '../buttons';
import { Heading, LayoutBox, type LayoutBoxProps, TextElement } from '../layout';
import styles from './modal.module.css';
import { type ModalSize, useModalSize } from './modal-size';

export interface ModalHeaderProps extends Omit<LayoutBoxProps, 'title'> {
  title: ReactNode;
  /** The id of the title. */
  id?: string;
  /**
   * Without it, neither the button nor the balancing slot of a small header is rendered.
   */
  closeButton?: CloseButtonProps;
  /**
   * Together with `imageSrc`, this also turns on the button's `overlay`.
   */
  hideCloseButtonBackground?: boolean;
  /** A background picture that takes the place of the visible title. */
  imageSrc?: string;
  size?: ModalSize;
}

/** Quoted and escaped, since the address may come from a channel and must not end the CSS value. */
const toCssUrl = (address: string) =>
  `url("${address.replace(/["\\\n\r\f]/g, (character) => `\\${character.charCodeAt(0).toString(16)} `)}")`;

/**
 * The default `id` is the one `ModalFrame` refers to, so a header with another id needs a matching
 * `aria-labelledby` on the frame. A caller's `className` replaces `vx-modal-header`, and its
 * `style` can override the picture.
 */
export function ModalHeader({
  title,
  id = MODAL_ROOT_HEADER_ID,
  closeButton,
  hideCloseButtonBackground,
  imageSrc,
  size: ownSize,
  className = 'vx-modal-header',
  style,
  ...rest
}: ModalHeaderProps) {
  const size = useModalSize(ownSize);
  const isSmall = size === 'sm';
  // Shared by the spacer and the button's box, so that both take the same room.
  const slotClasses = clsx('vx-modal-header__button', styles.slot);
  return (
    <LayoutBox
      {...rest}
      className={clsx(styles.header, styles[size], className)}
      style={imageSrc ? { backgroundImage: toCssUrl(imageSrc), ...style } : style}
    >
      {/* Balances the close button, so that the title stays centred. */}
      {closeButton && isSmall && <div aria-hidden className={slotClasses} />}
      <LayoutBox
        className="vx-modal-header__title"
        flexGrow={1}
        minWidth={0}
        textAlign={isSmall ? 'center' : undefined}
        style={imageSrc ? { visibility: 'hidden' } : undefined}
      >
        {isSmall ? (
          <TextElement as="h2" id={id} fontWeight="semibold" fontSize="font-size-4">
            {title}
          </TextElement>
        ) : (
          <Heading id={id} size={size === 'md' ? 'title' : 'headline'}>
            {title}
          </Heading>
        )}
      </LayoutBox>
      {closeButton && (
        <LayoutBox
          className={slotClasses}
          display="flex"
          background={hideCloseButtonBackground ? undefined : 'base'}
        >
          <CoreDismissible
            {...closeButton}
            size={isSmall ? 'small' : 'default'}
            overlay={Boolean(imageSrc && hideCloseButtonBackground)}
          />
        </LayoutBox>
      )}
    </LayoutBox>
  );
}
