import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import {
  CHAT_CHEERMOTES_QUERY,
  flattenCheermotes,
  selectPaletteCheerOptions,
  useCheerSettingsSync,
  useZibsBalanceRefresh,
} from '#app/commerce/cheermotes';
import { addFillTier, channelMinimumZibs, groupCheerOptions } from '#app/commerce/quick-cheering';
import { noop } from '#app/platform';
import { type QuickCheerLoadStatus, useQuickCheerAvailability } from './availability';

/** The channel's ladders and minimums, and the viewer's balance. It has loaded only once the balance is known. */
export function useQuickCheerData(channelID: string, channelLogin: string) {
  const { data, loading, refetch } = useQuery(CHAT_CHEERMOTES_QUERY, { variables: { channelLogin } });
  const config = data?.cheerConfig;
  const cheer = data?.channel?.cheer;
  const zibsBalance = data?.currentUser?.zibsBalance ?? null;
  useCheerSettingsSync(channelID, cheer?.settings?.id);
  useZibsBalanceRefresh(true);

  const offer = useMemo(() => {
    const cheerMinimumZibs = cheer?.settings?.cheerMinimumZibs ?? 1;
    const emoteMinimumZibs = cheer?.settings?.emoteMinimumZibs ?? 1;
    const minimum = channelMinimumZibs(cheerMinimumZibs, emoteMinimumZibs);
    const options = cheer ? selectPaletteCheerOptions(flattenCheermotes(config, cheer)) : [];
    return {
      groups: addFillTier(groupCheerOptions(options, minimum), minimum),
      minimums: { cheerMinimumZibs, emoteMinimumZibs },
      minZibsForChannel: minimum,
    };
  }, [config, cheer]);

  const status: QuickCheerLoadStatus =
    config && zibsBalance !== null ? 'loaded' : loading ? 'loading' : 'error';
  useQuickCheerAvailability({ channelID, status });
  return { ...offer, zibsBalance, status, retry: () => void refetch().catch(noop) };
}
