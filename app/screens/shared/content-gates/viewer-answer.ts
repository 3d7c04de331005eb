import { useState } from 'react';
import { useViewerVisit } from '#app/platform';
import { useAuthOptional } from '#app/session';

/**
 * Whether a query's last answer was given to the present viewer. Gates depend on who watches: after a login or a log-out
 * the former answer stands in until the next one, which may fail.
 */
export function useIsViewersAnswer(answer: object | null | undefined): boolean {
  // Not by their token, which also changes with a password step.
  const viewer = `${useViewerVisit()} ${useAuthOptional()?.isLoggedIn}`;
  const [held, setHeld] = useState({ viewer, state: 'own' });
  let { state } = held;
  // The query keeps the former viewer's answer for a moment, so the next one counts only after a gap.
  if (viewer !== held.viewer) state = answer ? 'former' : 'missing';
  else if (state === 'former' && !answer) state = 'missing';
  else if (state === 'missing' && answer) state = 'own';
  if (viewer !== held.viewer || state !== held.state) setHeld({ viewer, state });
  return state === 'own';
}
