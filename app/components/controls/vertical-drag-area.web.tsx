import { useEffect, useState } from 'react';
import { watchVerticalDrag } from './vertical-drag.web';
import type { VerticalDragAreaProps } from './vertical-drag-props';

const style = { display: 'contents' };

/** The browser's drag area, by finger or mouse. A pan gesture would either block scrolling or be cancelled by it. */
export function VerticalDragArea({ handlers, children }: VerticalDragAreaProps) {
  const [area, setArea] = useState<HTMLElement | null>(null);
  useEffect(() => (area ? watchVerticalDrag(area, handlers) : undefined), [area, handlers]);
  return (
    <div ref={setArea} style={style}>
      {children}
    </div>
  );
}
