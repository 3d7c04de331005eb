import { clock } from '../ports';
import { rememberViewer } from '../viewer';
import { REGISTERED_MS } from './pace';

/**
 * Finds out whether the service has made a change, after the response to its request was lost. What isn't found is looked for
 * once more: the service can have made the change, and answer as before for a moment.
 */
export async function findChange<Found>(look: () => Promise<Found>): Promise<Found> {
  const isSameViewer = rememberViewer();
  const found = await look();
  if (found) return found;
  await new Promise<void>((resolve) => void clock().setTimeout(resolve, REGISTERED_MS));
  return isSameViewer() ? look() : found;
}
