import { useEffect } from 'react';
import { useLatestRef, useOnChange } from '#app/platform';
import { useCompactPlayerFacts } from '#app/theatre-session';

/**
 * Calls `onEnterPip` each time the player gets small, in picture-in-picture or in the host's mini player, but not when it
 * mounts during that.
 */
export function PipSheetDismissManager({ onEnterPip }: { onEnterPip(): void }): null {
  const { isPictureInPicture, isDocked } = useCompactPlayerFacts();
  const isActive = isPictureInPicture || isDocked;
  useOnChange(isActive, () => {
    if (isActive) onEnterPip();
  });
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
