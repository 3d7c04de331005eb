/*
 * Counts the refetches that useChestInventory makes for a burst of grants, by holding every
 * response back until all grants are in.
 */
import './dom';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { type ChestInventory, useChestInventory } from '../app/emotes/chests/inventory';
import { report } from './harness';

const GRANTS = 20;

const responses: (() => void)[] = [];
const refetch = () => new Promise<[]>((resolve) => responses.push(() => resolve([])));

let inventory: ChestInventory | undefined;
/**
 * Renders nothing; it only hands the hook's latest result to the code outside React.
 */
function Holder(): null {
  inventory = useChestInventory({ inventory: [], refetch });
  return null;
}

const root = createRoot(document.createElement('div'));
flushSync(() => root.render(<Holder />));
for (let grant = 0; grant < GRANTS; grant++)
  inventory?.applyGrant({ type: 'chest-granted', chestType: 'FREE', chestsGranted: 1 });
// A response may start another refetch, which this loop then answers too.
for (const respond of responses) {
  respond();
  // Gives promise callbacks time to run, so a follow-up refetch joins the array before the loop
  // looks for its next entry.
  await new Promise(setImmediate);
}
report(`refetches for ${GRANTS} grants in a burst`, String(responses.length));
root.unmount();
