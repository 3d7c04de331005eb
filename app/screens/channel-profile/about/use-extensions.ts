import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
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
  });
  const response = enabled ? data : undefined;
  return useMemo(() => normalizeInstalledExtensions(response), [response]);
}
