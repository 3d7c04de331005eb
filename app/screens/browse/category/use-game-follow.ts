import { useApolloClient, useQuery } from '@apollo/client/react';
import { changeCategoryFollow, GAME_FOLLOW_STATE_QUERY } from '#app/follow';
import { useTrack } from '#app/platform';
import { type CategoryKey, categoryGameVariables } from '#app/screens/shared/media-cards';
import { useAuthOptional } from '#app/session';
import { trackUiInteraction } from '#app/telemetry';
import type { CategoryGame } from './use-category-detail';

export type GameFollowState =
  | { status: 'loading' }
  | { status: 'ready'; isFollowing: boolean; categoryDisplayName: string; toggle(): void };

/** Whether the viewer follows a category. Toggling is optimistic: after a failure the button just changes back. */
export function useGameFollow(
  categoryKey: CategoryKey,
  game: CategoryGame | undefined,
  requireLogin: () => void,
): GameFollowState {
  const client = useApolloClient();
  const track = useTrack();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  const variables = categoryGameVariables(categoryKey);
  const { data, loading } = useQuery(GAME_FOLLOW_STATE_QUERY, { variables, skip: !isLoggedIn });
  const followed = isLoggedIn ? data?.game : undefined;
  const gameID = game?.id ?? categoryKey.categoryId ?? followed?.id;
  const name = game?.displayName ?? followed?.displayName ?? categoryKey.categoryName;
  if (!gameID || !name || (isLoggedIn && !followed && loading)) return { status: 'loading' };
  const isFollowing = Boolean(followed?.self?.follow);

  const category = { gameID, variables };
  function toggle(): void {
    const itemName = isFollowing ? 'unfollow_game_button' : 'follow_game_button';
    trackUiInteraction(track, { screenName: 'browse', itemName, cellName: name });
    if (!isLoggedIn) requireLogin();
    else void changeCategoryFollow(client, category, !isFollowing);
  }

  return { status: 'ready', isFollowing, categoryDisplayName: name, toggle };
}
