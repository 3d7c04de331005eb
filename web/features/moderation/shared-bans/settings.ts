/*
 * Reads and updates a channel's settings for sharing bans. Reading goes by login and updating by
 * channel ID. What joins them is the settings' own id in the shared fragment, by which Apollo can
 * match a mutation's result to the cached settings and refresh the reading hook.
 */
import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useMutation, useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { toShareWithMap } from './share-with';

graphql(`
  fragment PortalBansSharing on BansSharingSettings {
    id
    isEnabled
    shareWithTypes
    treatment
    isModCommentsSharingDisabled
  }
`);

const SETTINGS_QUERY = graphql(`
  query PortalBansSharingSettings($channelLogin: String!) {
    channel(name: $channelLogin) {
      id
      moderationSettings {
        bansSharingSettings {
          __typename
          ...PortalBansSharing
        }
      }
    }
  }
`);

const UPDATE_MUTATION = graphql(`
  mutation UpdateBansSharingSettings($input: UpdateBansSharingSettingsInput!) {
    updateBansSharingSettings(input: $input) {
      settings {
        ...PortalBansSharing
      }
      error {
        code
      }
    }
  }
`);

/** A channel's settings for sharing bans. `hasError` is also true until the first response. */
export function useBansSharingSettings({
  channelLogin,
  fetchPolicy,
}: {
  channelLogin: string;
  fetchPolicy?: WatchQueryFetchPolicy;
}) {
  const { data, loading, refetch } = useQuery(SETTINGS_QUERY, { variables: { channelLogin }, fetchPolicy });
  const result = data?.channel?.moderationSettings?.bansSharingSettings;
  // Only a result of this type carries the settings. Any other type is treated like a missing one,
  // so hasError becomes true and the fallbacks below apply.
  const settings = result?.__typename === 'BansSharingSettings' ? result : undefined;
  // bansSharingSettings is the audience map, not the settings object, and it is undefined when
  // there are none. shareWithTypes keeps the raw list, including types that the map drops, which
  // an editor needs in order to send them back.
  return {
    hasError: !settings,
    loading,
    refetch,
    isEnabled: settings?.isEnabled === true,
    bansSharingSettings: settings && toShareWithMap(settings),
    shareWithTypes: settings?.shareWithTypes ?? [],
    treatment: settings?.treatment ?? undefined,
    isModCommentsSharingDisabled: settings?.isModCommentsSharingDisabled ?? false,
  };
}

/**
 * Fields are optional so that a save can send just what changed.
 */
export interface BansSharingChanges {
  isEnabled?: boolean;
  shareWithTypes?: string[];
  treatment?: string;
  isModCommentsSharingDisabled?: boolean;
}

/** Returns a function that saves changes and resolves with whether the service took them. */
export function useUpdateBansSharingSettings(channelID: string) {
  const [mutate] = useMutation(UPDATE_MUTATION);
  return async (changes: BansSharingChanges): Promise<boolean> => {
    // channelID comes after the spread, so a field of that name in the changes can't redirect the
    // update. A rejected mutation rejects the returned promise instead of giving false.
    const { data } = await mutate({ variables: { input: { ...changes, channelID } } });
    return Boolean(data?.updateBansSharingSettings?.settings);
  };
}
