import { cloneElement, type MouseEvent, type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { SplitButtonComponent } from '../buttons';

export interface ToggleWrapperProps {
  openByDefault?: boolean;
  /** Called after a click or a close has changed the state; not after `toggleBalloon`. */
  onToggle?: (closed: boolean) => void;
}

export interface ToggleHandle {
  /** Opens or closes the panel; without an argument it flips. */
  toggleBalloon(open?: boolean): void;
}

/** The state of both toggle wrappers. "Interacted" lets a wrapper put off mounting its content. */
export function useToggleState({ openByDefault = false, onToggle }: ToggleWrapperProps) {
  const [isOpen, setIsOpen] = useState(openByDefault);
  const [interacted, setInteracted] = useState(openByDefault);

  // Reported from an effect, so that the callback finds the change in the DOM.
  const [change, setChange] = useState<{ closed: boolean }>();
  const report = useEffectEvent((closed: boolean) => onToggle?.(closed));
  useEffect(() => {
    if (change) report(change.closed);
  }, [change]);

  function toggleBalloon(open?: boolean) {
    setIsOpen((wasOpen) => open ?? !wasOpen);
    setInteracted(true);
  }

  return {
    isOpen,
    interacted,
    markInteracted: () => setInteracted(true),
    toggleBalloon,
    toggleAndReport() {
      toggleBalloon(!isOpen);
      setChange({ closed: isOpen });
    },
    hideAndReport() {
      setIsOpen(false);
      setChange({ closed: true });
    },
  };
}

interface ClickableProps {
  onClick?: (event: MouseEvent) => void;
  dropdown?: boolean | object;
  'aria-expanded'?: boolean;
}

/** Gives a clickable the wrapper's click handler. A split button takes it on its arrow half. */
export function prepareClickable(
  element: ReactElement,
  isOpen: boolean,
  onClick: (event: MouseEvent) => void,
) {
  const clickable = element as ReactElement<ClickableProps>;
  const { dropdown } = clickable.props;
  const opener = { onClick, 'aria-expanded': isOpen };
  if (clickable.type === SplitButtonComponent) {
    return cloneElement(clickable, { dropdown: { ...(dropdown as object), ...opener } });
  }
  return cloneElement(clickable, dropdown === true ? opener : { onClick });
}

/** The attributes of the element around the clickable. */
export const CLICKABLE_BOX = {
  style: { display: 'inherit' },
  'data-test-selector': 'toggle-balloon-wrapper__mouse-enter-detector',
} as const;
