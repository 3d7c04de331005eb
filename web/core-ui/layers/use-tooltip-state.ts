import { type FocusEvent, type PointerEvent, useEffect, useId, useRef, useState } from 'react';
import type { DialogPositioner } from '#web/platform';
import { useLayerCloseRequest } from './layer-stack';
import { setIsTooltipVisible } from './tooltip-visibility';
import { useDocumentListener } from './use-document-listener';

export interface TooltipSettings {
  initialValue?: boolean;
  /** How long to wait before the tooltip opens, in milliseconds. */
  enterDelay?: number;
  leaveDelay?: number;
  id?: string;
  /** With "hover" a resting finger opens the tooltip, as a mouse does. */
  touchBehavior?: 'none' | 'hover';
  /** Keeps the tooltip closed, so that it doesn't take an Escape meant for another layer. */
  disabled?: boolean;
}

const DEFAULT_DELAY_MS = 200;
const FOCUS_VISIBLE = ':focus-visible, [data-focus-visible-added]';

const showsFocus = (anchor: Element) =>
  !document.querySelector('html[data-js-focus-visible]') ||
  anchor.matches(FOCUS_VISIBLE) ||
  anchor.querySelector(FOCUS_VISIBLE) !== null;

/** When a tooltip is open. Spread `anchorProps` on the anchor and `tooltipProps` on a `TooltipLayer`. */
export function useTooltipState(settings: TooltipSettings = {}) {
  const { enterDelay = DEFAULT_DELAY_MS, leaveDelay = DEFAULT_DELAY_MS, touchBehavior = 'none' } = settings;
  const generatedId = useId();
  const id = settings.id ?? generatedId;
  const [isWanted, setIsOpen] = useState(settings.initialValue ?? false);
  const isOpen = isWanted && !settings.disabled;
  const [anchorRef, setAnchorRef] = useState<HTMLElement | null>(null);
  const positionerRef = useRef<DialogPositioner | null>(null);

  const timer = useRef<number>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  /** Opens or closes after a delay, or at once. Either way it cancels a pending change. */
  function schedule(open: boolean, delay = 0) {
    clearTimeout(timer.current);
    if (delay > 0) timer.current = window.setTimeout(() => setIsOpen(open), delay);
    else setIsOpen(open);
  }
  const close = () => schedule(false);

  const usesKeyboard = useRef(false);
  useDocumentListener(
    'keydown',
    ({ key }) => {
      if (key === 'Tab') usesKeyboard.current = true;
    },
    { capture: true },
  );
  useDocumentListener(
    'mousedown',
    () => {
      usesKeyboard.current = false;
    },
    { capture: true },
  );

  useEffect(() => {
    setIsTooltipVisible(isOpen);
    // A flag left set by a tooltip that unmounts while open would keep Escape from closing modals.
    if (isOpen) return () => setIsTooltipVisible(false);
  }, [isOpen]);
  useLayerCloseRequest({ isOpen, close });

  return {
    isOpen,
    setIsOpen,
    schedule,
    enterDelay,
    anchorRef,
    setAnchorRef,
    positionerRef,
    anchorProps: {
      ref: setAnchorRef,
      'aria-describedby': isOpen ? id : undefined,
      onPointerEnter({ pointerType }: PointerEvent) {
        if (pointerType !== 'touch' || touchBehavior !== 'none') schedule(true, enterDelay);
      },
      onPointerLeave({ pointerType }: PointerEvent) {
        if (pointerType !== 'touch') schedule(false, leaveDelay);
      },
      onPointerUp: close,
      onFocus({ currentTarget }: FocusEvent) {
        if (usesKeyboard.current && showsFocus(currentTarget)) schedule(true);
      },
      onBlur: close,
    },
    tooltipProps: {
      show: isOpen,
      anchorRef,
      positionerRef,
      id,
      onPointerEnter: () => schedule(true),
      onPointerLeave: () => schedule(false, leaveDelay),
    },
  };
}
