import { useState } from 'react';

/** True from the first render in which `isOpen` is. Mounts a sheet on demand and keeps it for its exit animation. */
export function useOpenedOnce(isOpen: boolean): boolean {
  const [hasOpened, setHasOpened] = useState(isOpen);
  if (isOpen && !hasOpened) setHasOpened(true);
  return isOpen || hasOpened;
}
