/*
 * Joins a clickable and a balloon through one open flag, which `useToggleState` holds. The
 * clickable, a click elsewhere, a close request from the layer stack and the imperative handle all
 * change that flag. The result flows back down as `show` on the balloon. The balloon mounts late,
 * and from then on only `show` changes.
 */
import {
  Children,
  cloneElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useId,
  useImperativeHandle,
  useRef,
} from 'react';
import { type Display, LayoutBox } from '../layout';
import { useLayerCloseRequest } from './layer-stack';
import {
  CLICKABLE_BOX,
  prepareClickable,
  type ToggleHandle,
  type ToggleWrapperProps,
  useToggleState,
} from './toggle-state';
import { Tooltip, type TooltipProps } from './tooltip';
import { useDocumentListener } from './use-document-listener';

export interface ToggleBalloonHandle extends ToggleHandle {
  hideBalloon(): void;
}

export interface ToggleBalloonWrapperProps extends ToggleWrapperProps {
  /** A clickable, then a balloon that takes `show`. */
  children: ReactNode;
  alwaysMountBalloonContent?: boolean;
  /**
   * Leaves out the pointer-enter handler, so that hovering over the clickable doesn't mount the
   * balloon.
   */
  preventMountingContentOnHover?: boolean;
  hideBalloonOnInsideClick?: boolean;
  tooltipProps?: Omit<TooltipProps, 'children'>;
  display?: Display;
  preventDefault?: boolean;
  stopPropagation?: boolean;
  ref?: Ref<ToggleBalloonHandle>;
}

/** Opens and closes a balloon with the clickable beside it. A click outside and Escape close it too. */
export function ToggleBalloonWrapper({ ref, tooltipProps, ...props }: ToggleBalloonWrapperProps) {
  const id = useId();
  const wrapper = useRef<HTMLElement>(null);
  const state = useToggleState(props);
  const { isOpen, toggleBalloon, hideAndReport: hideBalloon } = state;

  // `toggleBalloon` doesn't call `onToggle`, but `hideBalloon` is `hideAndReport` and reports
  // `closed: true` even if the balloon was closed already.
  useImperativeHandle(ref, () => ({ toggleBalloon, hideBalloon }));
  useLayerCloseRequest({ isOpen, close: hideBalloon });
  useDocumentListener(
    'click',
    ({ target }) => {
      // Capturing on the document sees a click before a handler further down can stop it.
      // Containment is tested in the DOM, so content that a portal places elsewhere counts as
      // outside.
      if (!wrapper.current?.contains(target as Node)) hideBalloon();
    },
    { enabled: isOpen, capture: true },
  );

  // `Children.toArray` drops null and booleans: a third child that is false passes, but a balloon
  // that is false makes this throw. A fragment counts as one child.
  const [first, second, ...others] = Children.toArray(props.children) as ReactElement<{ show?: boolean }>[];
  if (!first || !second || others.length > 0) {
    throw new Error('ToggleBalloonWrapper should only be given two children: a clickable and a Balloon');
  }
  const clickable = prepareClickable(first, isOpen, (event) => {
    if (props.preventDefault) event.preventDefault();
    if (props.stopPropagation) event.stopPropagation();
    state.toggleAndReport();
  });
  // `interacted` never returns to false, so a closed balloon stays mounted with `show` false and
  // keeps its state.
  const balloon =
    (state.interacted || props.alwaysMountBalloonContent) && cloneElement(second, { show: isOpen });

  return (
    <LayoutBox ref={wrapper} position="relative" display={props.display} data-toggle-balloon-id={id}>
      <LayoutBox
        {...CLICKABLE_BOX}
        onPointerEnter={props.preventMountingContentOnHover ? undefined : state.markInteracted}
      >
        {tooltipProps ? <Tooltip {...tooltipProps}>{clickable}</Tooltip> : clickable}
      </LayoutBox>
      {balloon && props.hideBalloonOnInsideClick ? (
        <LayoutBox
          role="presentation"
          data-test-selector="balloon-inside-click-detector"
          onClick={hideBalloon}
        >
          {balloon}
        </LayoutBox>
      ) : (
        balloon
      )}
    </LayoutBox>
  );
}
