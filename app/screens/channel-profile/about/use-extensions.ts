/*
 * Loads the extensions installed on a channel once the caller enables it, and returns them in
 * normalised form.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import {
  type InstalledExtension,
  MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY,
  normalizeInstalledExtensions,
} from '#app/screens/theatre/extensions/installed';

/** The channel's activated extensions, each with its token. */
export function useChannelProfileExtensions(channelID: string, enabled: boolean): InstalledExtension[] {
  const { data } = useQuery(MOBILE_EXTENSIONS_FOR_CHANNEL_QUERY, {
    variables: { channelID },
    skip: !enabled,
    context: ALLOWS_FAILED_ENTRIES,
  });
  // Disabling the hook drops the data at once. The memo keeps the same array between renders until
  // the response changes.
  const response = enabled ? data : undefined;
  return useMemo(() => normalizeInstalledExtensions(response), [response]);
}
