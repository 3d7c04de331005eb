import { type HTMLAttributes, useRef } from 'react';
import { useDocumentListener } from './use-document-listener';

export interface ClickOutDetectorProps extends HTMLAttributes<HTMLDivElement> {
  onClickOut(event: MouseEvent): void;
}

/** Reports mouse presses outside its element. Content that it renders through a portal counts as outside. */
export function ClickOutDetector({ onClickOut, ...rest }: ClickOutDetectorProps) {
  const element = useRef<HTMLDivElement>(null);
  useDocumentListener(
    'mousedown',
    (event) => {
      if (!element.current?.contains(event.target as Node)) onClickOut(event);
    },
    { capture: true },
  );
  return <div {...rest} ref={element} />;
}
