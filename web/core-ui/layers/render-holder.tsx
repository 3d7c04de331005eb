import { useCallback, useState } from 'react';

const TRANSPARENT = { display: 'contents' };

/**
 * A detached element to render into with `createPortal`. `RenderOutlet` shows it elsewhere; the content keeps its
 * state when the outlet unmounts.
 */
export function useRenderHolder(): HTMLElement {
  const [holder] = useState(() => {
    const element = document.createElement('div');
    Object.assign(element.style, TRANSPARENT);
    return element;
  });
  return holder;
}

export function RenderOutlet({ holder }: { holder: HTMLElement }) {
  const attach = useCallback(
    (outlet: HTMLDivElement) => {
      outlet.append(holder);
      return () => holder.remove();
    },
    [holder],
  );
  return <div ref={attach} style={TRANSPARENT} />;
}
