import { useState } from 'react';
import type { PlatformSession } from '#app/platform';

type Viewer = Pick<PlatformSession, 'isLoggedIn' | 'userId'>;

const keyOf = ({ isLoggedIn, userId }: Viewer) => (isLoggedIn ? (userId ?? 'viewer') : 'anon');

/** A key that changes with the viewer, but not when a signed-in viewer's id first becomes known. */
export function useViewerKey({ isLoggedIn, userId }: Viewer): string {
  const [held, setHeld] = useState({ isLoggedIn, userId, key: keyOf({ isLoggedIn, userId }) });
  if (held.isLoggedIn === isLoggedIn && (held.userId === userId || !userId)) return held.key;
  const isSame = held.isLoggedIn === isLoggedIn && held.userId === undefined;
  const next = { isLoggedIn, userId, key: isSame ? held.key : keyOf({ isLoggedIn, userId }) };
  setHeld(next);
  return next.key;
}
