import type { CostreamUser } from './costream-details';

/** A member of a collaboration group, as its sheet shows them. */
export interface CollaborationSheetUser {
  id: string;
  login: string;
  displayName: string;
  profileImageURL: string | null;
  /** Null while offline. */
  stream: { viewersCount: number } | null;
  /** Null unless the viewer follows the member. */
  self: { follower: { followedAt: string } } | null;
}

export function toCollaborationSheetUser(
  user: CostreamUser & { self?: { follower?: { followedAt?: string | null } | null } | null },
): CollaborationSheetUser {
  const followedAt = user.self?.follower?.followedAt;
  return {
    id: user.id,
    login: user.login ?? '',
    displayName: user.displayName ?? '',
    profileImageURL: user.profileImageURL ?? null,
    stream: user.stream ? { viewersCount: user.stream.viewersCount ?? 0 } : null,
    self: followedAt ? { follower: { followedAt } } : null,
  };
}
