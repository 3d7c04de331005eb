/*
 * Lists a channel's moderators, split into active and away, and keeps the list current between
 * polls. `ActiveModsProvider` loads the data and shares it through context; `ModeratorList` reads
 * it there and folds pushed role changes back in with `addMod` and `removeMod`. A push about a new
 * moderator carries just an id and a login, so a query fetches the name and picture first.
 */
import { useApolloClient } from '@apollo/client/react';
import { use } from 'react';
import * as v from 'valibot';
import { graphql, refetchFailedQueries } from '#app/graphql';
import { NO_FIRST_RESPONSE } from '#app/platform';
import { Heading } from '#web/core-ui/layout';
import { formatMessage, type PubsubMessage, readPushData } from '#web/platform';
import { UserLine } from '../../page-parts';
import { ActiveModsContext, ActiveModsProvider, type Moderator } from '../active-mods';
import { LoadMoreSentinel } from '../feed';
import { MissingContent, type ModeratedChannel } from '../page-states';
import { useModeratorActionsListener } from '../status';
import { EmptyNote, FoldingList } from './folding-list';

const OWNER = { _: 'ModeratorsWidget' };

const NEW_MODERATOR_QUERY = graphql(`
  query PortalNewModerator($id: ID!) {
    user(id: $id) {
      id
      displayName
      profileImageURL(width: 70)
    }
  }
`);

/**
 * The fields that both kinds of role push must have; the handler reads either kind with this one
 * schema.
 */
const ROLE_CHANGE = v.object({
  moderation_action: v.string(),
  target_user_id: v.string(),
  target_user_login: v.string(),
});

/**
 * An empty group renders nothing, so no heading stands above a blank space.
 */
function Group({ title, mods }: { title: string; mods: Moderator[] }) {
  if (mods.length === 0) return null;
  return (
    <>
      <Heading as="h3" fontSize="font-size-6" color="alt-2">
        {title}
      </Heading>
      {mods.map((mod) => (
        <UserLine key={mod.userID} name={mod.displayName} imageURL={mod.profileImageURL} />
      ))}
    </>
  );
}

/**
 * Fills the place of a query in the listener's arguments. `refetch` comes after the spread so that
 * it wins, and it resolves at once without a request.
 */
const POLLED = { ...NO_FIRST_RESPONSE, refetch: async () => ({}) };

function ModeratorList({ channelID }: { channelID: string }) {
  const client = useApolloClient();
  const { mods, activeMods, inactiveMods, loading, hasFailed, hasNextPage, loadMore, addMod, removeMod } =
    use(ActiveModsContext);

  // Tries the message as a removal, then as an addition. A message of another type gives nothing
  // in both reads and leaves the list as it is.
  async function foldRoleChange(message: PubsubMessage): Promise<void> {
    const removed = readPushData(message, 'moderator_removed', ROLE_CHANGE);
    // A lead moderator who steps down stays a moderator.
    if (removed?.moderation_action === 'unmod') removeMod(removed.target_user_id);

    const added = readPushData(message, 'moderator_added', ROLE_CHANGE);
    // Someone who is already listed needs neither the query nor a second entry.
    if (!added || mods.some((mod) => mod.userID === added.target_user_id)) return;
    const { target_user_id: id, target_user_login: login } = added;
    // The push has no name or picture, and `addMod` would blank those that are cached.
    const found = await client.query({ query: NEW_MODERATOR_QUERY, variables: { id } }).catch(() => null);
    // A failed query leaves `found` null, and spreading undefined adds no fields, so the moderator
    // still joins with id and login. Both come last so that the push's values win.
    addMod({ ...found?.data?.user, id, login });
  }
  // The list is polled, so a change that was missed shows soon.
  useModeratorActionsListener(channelID, foldRoleChange, POLLED);

  // Loading and failure matter just while there is nothing to show; a list that is already there
  // stays visible during a poll.
  if (mods.length === 0) {
    if (loading || hasFailed) {
      return <MissingContent query={{ loading, refetch: async () => refetchFailedQueries(client) }} />;
    }
    return <EmptyNote>{formatMessage('This channel has no moderators.', OWNER)}</EmptyNote>;
  }
  return (
    <FoldingList label={formatMessage('List of moderators', OWNER)}>
      <Group title={formatMessage('Active', OWNER)} mods={activeMods} />
      <Group title={formatMessage('Away', OWNER)} mods={inactiveMods} />
      <LoadMoreSentinel loadMore={loadMore} enabled={hasNextPage} />
    </FoldingList>
  );
}

/**
 * The provider has to sit above `ModeratorList`, which reads its context.
 */
export function ModeratorsWidget({ channelID, channelLogin }: ModeratedChannel) {
  return (
    <ActiveModsProvider channelLogin={channelLogin} deferToAfterPageload>
      <ModeratorList channelID={channelID} />
    </ActiveModsProvider>
  );
}
