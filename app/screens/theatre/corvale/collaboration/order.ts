/*
 * Picks the active collaborators, sorts them for display and can then drop the channel itself.
 */
import type { Collaborator } from '#app/screens/shared/collaboration/guests';

export type CollaboratorUser = NonNullable<NonNullable<Collaborator>['user']>;

const sortName = (user: CollaboratorUser) => (user.displayName || user.login || '').toLowerCase();

function compare(a: CollaboratorUser, b: CollaboratorUser): number {
  // Equal counts give 0, and the stable sort keeps such users in input order.
  if (a.stream && b.stream) return (b.stream.viewersCount ?? 0) - (a.stream.viewersCount ?? 0);
  if (a.stream || b.stream) return a.stream ? -1 : 1;
  return Number(sortName(a) > sortName(b)) - Number(sortName(a) < sortName(b));
}

/** The active members: the channel itself, then live ones by viewers, then the others by name. */
export function orderCorvaleCollaborators(
  collaborators: readonly Collaborator[],
  channelId: string | undefined,
): CollaboratorUser[] {
  // `flatMap` makes a new array, so the in-place `sort` leaves the caller's list alone. The
  // channel gets -1 against another user, and `compare` decides when neither is the channel.
  return collaborators
    .flatMap((entry) => (entry?.status === 'ACTIVE' && entry.user ? [entry.user] : []))
    .sort((a, b) => Number(b.id === channelId) - Number(a.id === channelId) || compare(a, b));
}

export const corvaleGuests = (ordered: readonly CollaboratorUser[], channelId: string | undefined) =>
  ordered.filter(({ id }) => id !== channelId);
