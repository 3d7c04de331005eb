/*
 * Two presets over `LayoutBox`: a page frame whose defaults the caller can replace, and a centred
 * icon with text whose look is fixed.
 */
import { clsx } from 'clsx';
import type { ComponentType, ReactNode } from 'react';
import { formatMessage } from '#web/platform';
import styles from './frames.module.css';
import { LayoutBox, type LayoutBoxProps } from './layout-box';
import { TextElement } from './text';

export interface PortalPageFrameProps extends LayoutBoxProps {
  forwardRef?: LayoutBoxProps['ref'];
}

/** The scrolling frame of a whole portal page. */
export function PortalPageFrame({ forwardRef, className, ...rest }: PortalPageFrameProps) {
  // `rest` is spread last, so a caller's `padding` replaces the whole default object, bottom space
  // included. `className` is taken out first, so that it joins the page class instead of replacing
  // it.
  return (
    <LayoutBox
      ref={forwardRef}
      className={clsx(styles.page, className)}
      background="base"
      fontSize="font-size-4"
      padding={{ bottom: 3 }}
      {...rest}
    />
  );
}

export interface AccessDeniedPlaceholderProps {
  icon: ComponentType<{ size?: number; 'aria-hidden'?: boolean }>;
  /**
   * Only null or undefined falls back to the translated text; an empty string gives an empty
   * title.
   */
  title?: ReactNode;
  /**
   * Without it, no second paragraph is rendered.
   */
  description?: ReactNode;
}

/** What a page shows when the viewer may not use it. */
export function AccessDeniedPlaceholder({ icon: Icon, title, description }: AccessDeniedPlaceholderProps) {
  return (
    <LayoutBox
      display="flex"
      flexDirection="column"
      alignItems="center"
      justifyContent="center"
      fullWidth
      fullHeight
      gap={1}
      padding={2}
      textAlign="center"
      color="alt-2"
    >
      <Icon size={50} aria-hidden />
      <TextElement fontWeight="semibold">
        {title ?? formatMessage('Access Denied', { _: 'AccessDeniedPlaceholder' })}
      </TextElement>
      {description && <TextElement fontSize="font-size-4">{description}</TextElement>}
    </LayoutBox>
  );
}
