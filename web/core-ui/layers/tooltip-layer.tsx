/*
 * Draws the floating box of a tooltip in a portal, with its arrow and its transition. The exported
 * component decides whether anything is mounted, and the inner one does the positioning, so its
 * hooks run only while there is something to place. When `show` turns false, the box stays until
 * the exit transition reports its end.
 */
import { arrow, offset } from '@floating-ui/react';
import { clsx } from 'clsx';
import { type MouseEvent, type ReactNode, useState } from 'react';
import { CoreTransition, useMountUntilExit } from '../motion';
import { CorePortalLayer } from './core-portal-layer';
import type { LayerTransitionProps } from './dialog-layer';
import layerStyles from './layers.module.css';
import { type AnchoredProps, useLayerPosition } from './positioning';
import styles from './tooltip.module.css';

export interface TooltipLayerProps extends AnchoredProps, LayerTransitionProps {
  show: boolean;
  id?: string;
  portalClassName?: string;
  /**
   * Takes precedence over `onMouseEnter`: if both are given, only this one is called.
   */
  onPointerEnter?: (event: MouseEvent) => void;
  onPointerLeave?: (event: MouseEvent) => void;
  onMouseEnter?: (event: MouseEvent) => void;
  onMouseLeave?: (event: MouseEvent) => void;
  children?: ReactNode;
}

/** The distance from the anchor in pixels. The hover bridge in the style sheet spans the same distance. */
const GAP = 10;
/**
 * Keeps the arrow this many pixels away from the corners of the box.
 */
const ARROW_PADDING = 8;

/** The layer of a tooltip. While closed it mounts nothing and positions nothing. */
export function TooltipLayer(props: TooltipLayerProps) {
  // The anchor is usually held in state and is null on the first render, so an initially open
  // tooltip waits for its element.
  const show = props.show && props.anchorRef !== null;
  // The caller's `onExitComplete` goes into the hook, and the one that comes back must follow the
  // spread below, or the layer wouldn't learn that it can unmount.
  const { mounted, onExitComplete } = useMountUntilExit(show, props.onExitComplete);
  return mounted && <PortaledLayerWithTransition {...props} show={show} onExitComplete={onExitComplete} />;
}

function PortaledLayerWithTransition({
  show,
  anchorRef,
  options,
  positionerRef,
  ...props
}: TooltipLayerProps) {
  // Held in state, not in a ref: setting it renders again, and only then does the `arrow`
  // middleware get a real element.
  const [arrowElement, setArrowElement] = useState<HTMLElement | null>(null);
  // Middleware runs in order. The gap comes first, then the caller's modifiers, and the arrow
  // last, because it has to be placed against the final position of the box.
  const { refs, floatingStyles, middlewareData, placement, side } = useLayerPosition({
    anchorRef,
    positionerRef,
    options: { ...options, modifiers: [offset(GAP), ...(options?.modifiers ?? [])] },
    lastModifiers: [arrow({ element: arrowElement, padding: ARROW_PADDING })],
  });
  return (
    <CorePortalLayer level="tooltip" className={clsx(props.portalClassName, 'vx-tooltip-layer')}>
      <div
        ref={refs.setFloating}
        id={props.id}
        role="tooltip"
        data-side={side}
        className={clsx(layerStyles.floating, !show && layerStyles.leaving)}
        style={floatingStyles}
        onPointerEnter={props.onPointerEnter ?? props.onMouseEnter}
        onPointerLeave={props.onPointerLeave ?? props.onMouseLeave}
      >
        <div className={styles.bridge} data-placement={placement} />
        <CoreTransition
          show={show}
          type={props.transitionType ?? 'scale-over'}
          duration={props.transitionDuration ?? 'short'}
          transitionInitialMount
          applyToChild
          onEnterComplete={props.onEnterComplete}
          onExitComplete={props.onExitComplete}
        >
          <div className={layerStyles.content}>
            <div
              ref={setArrowElement}
              className={clsx('vx-tooltip-arrow', styles.arrow)}
              data-side={side}
              style={{ left: middlewareData.arrow?.x, top: middlewareData.arrow?.y }}
            />
            {props.children}
          </div>
        </CoreTransition>
      </div>
    </CorePortalLayer>
  );
}
