/*
 * Reads and saves a channel's chat settings through Apollo, and keeps the cached query in step
 * with both responses and outside changes. A save runs the mutation, and its `update` callback
 * then writes the result into the same cache entry that the query hook reads.
 */
import type { ApolloCache } from '@apollo/client';
import { useMutation, useQuery } from '@apollo/client/react';
import type { VariablesOf } from '@graphql-typed-document-node/core';
import { type DocumentType, graphql } from '#app/graphql';

// Shared by the query and the mutation, so a response carries every field that the cached query
// needs.
graphql(`
  fragment PortalChatSettingsFields on ChatSettings {
    vodederLevel
    accountVerificationOptions {
      ...ChatVerificationOptions
    }
  }
`);

const CHAT_SETTINGS_QUERY = graphql(`
  query PortalChatSettings($channelID: ID!) {
    user(id: $channelID) {
      id
      chatSettings {
        ...PortalChatSettingsFields
      }
    }
  }
`);

const UPDATE_MUTATION = graphql(`
  mutation PortalUpdateChatSettings($input: UpdateChatSettingsInput!) {
    updateChatSettings(input: $input) {
      chatSettings {
        ...PortalChatSettingsFields
      }
      error {
        code
      }
    }
  }
`);

type Data = DocumentType<typeof CHAT_SETTINGS_QUERY>;
export type ChatSettings = NonNullable<NonNullable<Data['user']>['chatSettings']>;
/**
 * The channel ID is left out because the save function adds it.
 */
export type ChatSettingsChanges = Omit<VariablesOf<typeof UPDATE_MUTATION>['input'], 'channelID'>;

type QueryOptions = Pick<useQuery.Options, 'skip' | 'fetchPolicy' | 'errorPolicy' | 'context'>;

/**
 * The options are spread last, so a caller's `skip` replaces the check for a missing ID and does
 * not add to it.
 */
export const useChatSettingsQuery = (channelID: string | null | undefined, options?: QueryOptions) =>
  useQuery(CHAT_SETTINGS_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip: !channelID,
    fetchPolicy: 'network-only',
    ...options,
  });

/** Changes a channel's chat settings in the cache, if the page has queried them. */
export function updateCachedChatSettings(
  cache: ApolloCache,
  channelID: string,
  changes: Partial<ChatSettings>,
): void {
  // Returning undefined leaves the cache as it is, so no partial entry is made for a channel that
  // was not queried.
  cache.updateQuery({ query: CHAT_SETTINGS_QUERY, variables: { channelID } }, (data) =>
    data?.user?.chatSettings
      ? { ...data, user: { ...data.user, chatSettings: { ...data.user.chatSettings, ...changes } } }
      : undefined,
  );
}

/** Returns a function that saves changes. A refusal resolves too: check `error` in the result. */
export function useUpdateChatSettings(channelID: string | null | undefined) {
  const [mutate] = useMutation(UPDATE_MUTATION);
  return async (changes: ChatSettingsChanges) => {
    // Inside an async function, this reaches the caller as a rejection.
    if (!channelID) throw new Error('Missing channel ID - unable to update chat settings.');
    return mutate({
      variables: { input: { ...changes, channelID } },
      update(cache, { data }) {
        const saved = data?.updateChatSettings?.chatSettings;
        // Nothing was saved, so the cached values stay.
        if (!saved) return;
        // What this didn't change may be newer in the cache: a push can overtake the response.
        const isLevelOnly = Object.keys(changes).every((name) => name === 'vodederLevel');
        // After `{ vodederLevel: 1 }` only the level is written, and verification options that a
        // push has just changed survive. Any other change writes all the returned fields.
        updateCachedChatSettings(
          cache,
          channelID,
          isLevelOnly ? { vodederLevel: saved.vodederLevel } : saved,
        );
      },
    });
  };
}
