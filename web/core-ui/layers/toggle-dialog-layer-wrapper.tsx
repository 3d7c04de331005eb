import {
  Children,
  type ReactElement,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import { type Display, LayoutBox } from '../layout';
import { DialogLayer, type DialogLayerSettings } from './dialog-layer';
import { RenderOutlet, useRenderHolder } from './render-holder';
import {
  CLICKABLE_BOX,
  prepareClickable,
  type ToggleHandle,
  type ToggleWrapperProps,
  useToggleState,
} from './toggle-state';
import { Tooltip, type TooltipProps } from './tooltip';

export interface ToggleDialogLayerWrapperProps extends ToggleWrapperProps {
  button?: ReactElement;
  dialog?: ReactNode;
  /** The button and the dialog, as exactly two children. They take the place of the props of these names. */
  children?: ReactNode;
  /** Mounts the dialog on hover or focus, and keeps it mounted, with its state, while closed. */
  preloadOnInteraction?: boolean;
  /** Closes on a click on a button or link in the dialog. */
  hideBalloonOnInsideClick?: boolean;
  tooltipProps?: Partial<Omit<TooltipProps, 'children'>>;
  tooltipLabel?: ReactNode;
  display?: Display;
  dialogLayerProps?: DialogLayerSettings;
  preventDefaultOnClick?: boolean;
  ref?: Ref<ToggleHandle>;
}

/** Opens and closes content in a `DialogLayer` at the button that it wraps. */
export function ToggleDialogLayerWrapper({
  ref,
  tooltipProps,
  tooltipLabel,
  display = 'inline-block',
  ...props
}: ToggleDialogLayerWrapperProps) {
  const state = useToggleState(props);
  const { isOpen, toggleBalloon, markInteracted } = state;
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const holder = useRenderHolder();
  const lastKeyDown = useRef<Event>(undefined);
  useImperativeHandle(ref, () => ({ toggleBalloon }));

  const children = Children.toArray(props.children);
  const [button, dialog] =
    children.length === 2 ? (children as [ReactElement, ReactNode]) : [props.button, props.dialog];
  if (!button) return null;

  function hide() {
    if (isOpen) state.hideAndReport();
  }

  const clickable = prepareClickable(button, isOpen, (event) => {
    if (props.preventDefaultOnClick) event.preventDefault();
    state.toggleAndReport();
  });

  return (
    <LayoutBox position="relative" display={display}>
      <LayoutBox {...CLICKABLE_BOX} ref={setAnchor} onPointerEnter={markInteracted} onFocus={markInteracted}>
        {tooltipProps || tooltipLabel ? (
          <Tooltip label={tooltipLabel} {...tooltipProps} disabled={isOpen || tooltipProps?.disabled}>
            {clickable}
          </Tooltip>
        ) : (
          clickable
        )}
      </LayoutBox>
      {state.interacted && (props.preloadOnInteraction || isOpen) && (
        <LayoutBox
          display="none"
          onKeyDownCapture={(event) => {
            lastKeyDown.current = event.nativeEvent;
          }}
          onKeyUp={(event) => {
            // An Escape that closed a tooltip or a submenu of the dialog is used up.
            if (event.key === 'Escape' && !lastKeyDown.current?.defaultPrevented) hide();
          }}
          onClick={({ target }) => {
            if (props.hideBalloonOnInsideClick && (target as Element).closest('button, a')) hide();
          }}
        >
          {createPortal(dialog, holder)}
        </LayoutBox>
      )}
      <DialogLayer {...props.dialogLayerProps} show={isOpen} anchorRef={anchor} onRequestClose={hide}>
        <RenderOutlet holder={holder} />
      </DialogLayer>
    </LayoutBox>
  );
}
