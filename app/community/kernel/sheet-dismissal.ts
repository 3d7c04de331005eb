import { useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import { usePictureInPicture } from '#app/theatre-session';

/** Calls `onEnterPip` each time picture-in-picture begins, but not when it mounts during it. */
export function PipSheetDismissManager({ onEnterPip }: { onEnterPip(): void }): null {
  const { isActive } = usePictureInPicture();
  const wasActive = useRef(isActive);
  const latestOnEnterPip = useLatestRef(onEnterPip);
  useEffect(() => {
    if (isActive && !wasActive.current) latestOnEnterPip.current();
    wasActive.current = isActive;
  }, [isActive, latestOnEnterPip]);
  return null;
}

/** Calls `collapse` when the component unmounts, if `shouldCollapse` is then true. */
export function useCollapseOnTeardown(shouldCollapse: boolean, collapse: () => void): void {
  const latest = useLatestRef({ shouldCollapse, collapse });
  useEffect(
    () => () => {
      if (latest.current.shouldCollapse) latest.current.collapse();
    },
    [latest],
  );
}
