import { clsx } from 'clsx';
import { type AriaAttributes, cloneElement, isValidElement, type ReactNode } from 'react';
import { type Display, LayoutBox, type LayoutBoxProps } from '../layout';
import type { LayerTransitionProps } from './dialog-layer';
import type { AnchoredProps } from './positioning';
import styles from './tooltip.module.css';
import { TooltipLayer } from './tooltip-layer';
import { type TooltipSettings, useTooltipState } from './use-tooltip-state';

/** The label box of a tooltip. */
export function TooltipWrapper({
  className = 'vx-tooltip-wrapper',
  maxWidth = 300,
  ...rest
}: LayoutBoxProps) {
  return (
    <LayoutBox
      display="inline-block"
      fontSize="font-size-4"
      fontWeight="semibold"
      lineHeight="body"
      borderRadius="medium"
      padding={{ x: 1, y: 0.5 }}
      {...rest}
      maxWidth={maxWidth}
      className={clsx(styles.label, className)}
    />
  );
}

export interface TooltipProps
  extends LayoutBoxProps,
    LayerTransitionProps,
    Omit<AnchoredProps, 'anchorRef'>,
    Omit<TooltipSettings, 'initialValue'> {
  label: ReactNode;
  /** True always shows the tooltip and false never does. Left out, the pointer and the focus decide. */
  show?: boolean;
  /** The CSS `display` of the element around the children. */
  display?: Display;
}

/** Shows a label beside its children on hover and on keyboard focus. Never on a tap, so the label must be optional. */
export function Tooltip({
  label,
  children,
  show,
  disabled,
  display = 'inline-flex',
  id,
  enterDelay,
  leaveDelay,
  touchBehavior,
  options,
  positionerRef,
  transitionType,
  transitionDuration,
  onEnterComplete,
  onExitComplete,
  ...rest
}: TooltipProps) {
  const { isOpen, anchorProps, tooltipProps } = useTooltipState({
    id,
    enterDelay,
    leaveDelay,
    touchBehavior,
    disabled: disabled || show === false,
  });
  const isShown = show ?? isOpen;
  const needsDescription =
    isShown &&
    isValidElement<AriaAttributes>(children) &&
    !children.props['aria-describedby'] &&
    children.props['aria-label'] !== label;
  return (
    <>
      <LayoutBox {...anchorProps} as="span" aria-describedby={undefined} display={display}>
        {needsDescription ? cloneElement(children, { 'aria-describedby': tooltipProps.id }) : children}
      </LayoutBox>
      <TooltipLayer
        {...tooltipProps}
        {...{ options, positionerRef, transitionType, transitionDuration, onEnterComplete, onExitComplete }}
        show={isShown}
      >
        <TooltipWrapper {...rest}>{label}</TooltipWrapper>
      </TooltipLayer>
    </>
  );
}
