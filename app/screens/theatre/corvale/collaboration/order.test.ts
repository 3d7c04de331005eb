/*
 * Checks the display order and the guest filter on one mixed list.
 */
import { expect, it } from 'vitest';
import type { Collaborator } from '#app/screens/shared/collaboration/guests';
import { corvaleGuests, orderCorvaleCollaborators } from './order';

/**
 * Without a viewer count, or with 0, the user has no stream and so counts as offline.
 */
const entry = (id: string, viewersCount?: number, status = 'ACTIVE') =>
  ({ status, user: { id, displayName: id, stream: viewersCount ? { viewersCount } : null } }) as Collaborator;

it('orderCorvaleCollaborators: the channel, live guests by viewers, then offline ones by name', () => {
  // Frozen, so sorting the input in place would throw. `small` and `equal` tie at 80 and must keep
  // their order.
  const entries = Object.freeze([
    entry('beta'),
    entry('small', 80),
    entry('invited', 900, 'INVITED'),
    entry('Alpha'),
    entry('host'),
    entry('equal', 80),
    entry('large', 120),
  ]);
  const ordered = orderCorvaleCollaborators(entries, 'host');
  expect(ordered.map(({ id }) => id)).toEqual(['host', 'large', 'small', 'equal', 'Alpha', 'beta']);
  expect(corvaleGuests(ordered, 'host')).toEqual(ordered.slice(1));
});
