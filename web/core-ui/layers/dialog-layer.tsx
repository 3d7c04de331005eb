import { arrow, FloatingFocusManager, offset, size } from '@floating-ui/react';
import { clsx } from 'clsx';
import {
  type AriaAttributes,
  type AriaRole,
  type ReactElement,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useLatestRef } from '#app/platform';
import { closeDialogLabel } from '#web/platform';
import { CoreDismissible } from '../buttons';
import { CoreTransition, type CoreTransitionProps, useMountUntilExit } from '../motion';
import { useArrowKeyFocus } from './arrow-key-focus';
import { CorePortalLayer, isInOrAboveLayer } from './core-portal-layer';
import { ARROW_PADDING, ArrowPositionContext } from './layer-arrow';
import { useLayerCloseRequest } from './layer-stack';
import styles from './layers.module.css';
import { type AnchoredProps, SCREEN_MARGIN, useLayerPosition } from './positioning';
import { useDocumentListener } from './use-document-listener';

export interface LayerTransitionProps
  extends Pick<CoreTransitionProps, 'onEnterComplete' | 'onExitComplete'> {
  transitionType?: CoreTransitionProps['type'];
  transitionDuration?: CoreTransitionProps['duration'];
}

export interface DialogLayerSettings
  extends AnchoredProps,
    LayerTransitionProps,
    Pick<AriaAttributes, 'aria-label' | 'aria-labelledby' | 'aria-describedby'> {
  show?: boolean;
  /** Called when the layer should close. It never closes itself: the owner sets `show` to false. */
  onRequestClose?: () => void;
  layerArrow?: ReactElement | null;
  transitionDelay?: CoreTransitionProps['delay'];
  /** Leaves the page to screen readers, and lets Tab leave the layer. */
  disableAriaHideApp?: boolean;
  disableCloseOnClickOut?: boolean;
  disableCloseOnEsc?: boolean;
  disableFocusAfterRender?: boolean;
  disableReturnFocusAfterClose?: boolean;
  /** Adds a close button for keyboards and screen readers, visible only while it has the focus. */
  focusableCloseAtEnd?: boolean;
  keyboardArrowFocus?: boolean;
  portalClassName?: string;
  role?: AriaRole;
  'aria-modal'?: boolean | null;
}

export interface DialogLayerProps extends DialogLayerSettings {
  children?: ReactNode;
}

const DEFAULT_MODIFIERS = [offset(4)];

/** Tells the content how tall it may be, so that a long menu scrolls instead of leaving the screen. */
const PUBLISH_MAX_HEIGHT = size({
  padding: SCREEN_MARGIN,
  apply: ({ elements, availableHeight }) =>
    elements.floating.style.setProperty('--layer-max-height', `${Math.max(availableHeight, 96)}px`),
});

/**
 * A floating panel at an anchor, with focus handling. It waits while `anchorRef` is null, and asks to close when its
 * anchor goes away. Without that prop it is centred on the screen.
 */
export function DialogLayer({ show = false, ...props }: DialogLayerProps) {
  const { mounted, onExitComplete } = useMountUntilExit(
    show && props.anchorRef !== null,
    props.onExitComplete,
  );
  return mounted && <MountedDialogLayer {...props} show={show} onExitComplete={onExitComplete} />;
}

function MountedDialogLayer(props: DialogLayerProps & { show: boolean }) {
  const { show, anchorRef, options, positionerRef, onRequestClose } = props;
  const requestClose = useLatestRef(() => show && onRequestClose?.());
  const [arrowElement, setArrowElement] = useState<HTMLElement | null>(null);
  const { context, elements, refs, floatingStyles, middlewareData, side } = useLayerPosition({
    anchorRef,
    positionerRef,
    options: { modifiers: DEFAULT_MODIFIERS, ...options },
    lastModifiers: [PUBLISH_MAX_HEIGHT, arrow({ element: arrowElement, padding: ARROW_PADDING })],
    onAnchorRemoved: () => requestClose.current(),
  });
  const layer = elements.floating;

  useEffect(() => {
    if (anchorRef === null) requestClose.current();
  }, [anchorRef, requestClose]);

  useLayerCloseRequest({ isOpen: show, close: props.disableCloseOnEsc ? undefined : onRequestClose });
  useArrowKeyFocus(layer, props.keyboardArrowFocus);
  useDocumentListener(
    'pointerdown',
    ({ target }) => {
      // The anchor toggles the layer: closing on its press would make its click open the layer again.
      if (layer && !anchorRef?.contains(target as Node) && !isInOrAboveLayer(target, layer))
        onRequestClose?.();
    },
    { enabled: show && !props.disableCloseOnClickOut, capture: true },
  );

  // Some browsers don't focus a tapped button; the anchor then stands in for it.
  const opener = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    const focused = document.activeElement as HTMLElement | null;
    if (!show || refs.floating.current?.contains(focused)) return;
    opener.current = focused === document.body ? (anchorRef ?? null) : focused;
  }, [show, anchorRef, refs]);

  const isCentered = anchorRef === undefined;
  return (
    <CorePortalLayer level="dialog" className={props.portalClassName}>
      <FloatingFocusManager
        context={context}
        disabled={!show}
        modal={!props.disableAriaHideApp}
        closeOnFocusOut={false}
        initialFocus={props.disableFocusAfterRender ? -1 : 0}
        returnFocus={!props.disableReturnFocusAfterClose && opener}
      >
        {/* biome-ignore lint/a11y/useAriaPropsSupportedByRole: the role is the caller's */}
        <div
          ref={refs.setFloating}
          role={props.role}
          aria-modal={props['aria-modal'] ?? undefined}
          aria-label={props['aria-label']}
          aria-labelledby={props['aria-labelledby']}
          aria-describedby={props['aria-describedby']}
          tabIndex={-1}
          data-side={side}
          className={clsx(
            'vx-dialog-layer',
            styles.floating,
            isCentered && styles.centered,
            !show && styles.leaving,
          )}
          style={isCentered ? undefined : floatingStyles}
        >
          <CoreTransition
            show={show}
            type={props.transitionType ?? 'scale-over'}
            duration={props.transitionDuration ?? 'short'}
            delay={props.transitionDelay}
            transitionInitialMount
            applyToChild
            onEnterComplete={props.onEnterComplete}
            onExitComplete={props.onExitComplete}
          >
            <div className={styles.content}>
              {props.children}
              <ArrowPositionContext value={{ ...middlewareData.arrow, ref: setArrowElement, side }}>
                {props.layerArrow}
              </ArrowPositionContext>
              {props.focusableCloseAtEnd && (
                <div className={styles.closeAtEnd}>
                  <CoreDismissible
                    size="small"
                    aria-label={closeDialogLabel()}
                    data-close-at-end=""
                    onClick={() => onRequestClose?.()}
                  />
                </div>
              )}
            </div>
          </CoreTransition>
        </div>
      </FloatingFocusManager>
    </CorePortalLayer>
  );
}
