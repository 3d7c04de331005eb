import { useEffect, useEffectEvent } from 'react';

/** Listens on the document while mounted and enabled. The listener may change on every render. */
export function useDocumentListener<Type extends keyof DocumentEventMap>(
  type: Type,
  listener: (event: DocumentEventMap[Type]) => void,
  { enabled = true, capture = false } = {},
): void {
  const onEvent = useEffectEvent(listener);
  useEffect(() => {
    if (!enabled) return;
    const handle = (event: DocumentEventMap[Type]) => onEvent(event);
    document.addEventListener(type, handle, capture);
    return () => document.removeEventListener(type, handle, capture);
  }, [type, enabled, capture]);
}
