import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo, useState } from 'react';
import { useChannelCheermotes } from '#app/chat-lines';
import {
  CHAT_CHEERMOTES_QUERY,
  filterCheerOptionsByCheerMinimum,
  flattenCheermotes,
  isZibsLoadResolved,
  selectPaletteCheerOptions,
  useCheerSettingsSync,
  useZibsBalanceSync,
  zibsLoadState,
} from '#app/commerce/cheermotes';
import { hasErroredPath } from '#app/graphql';
import { newGuid, noop } from '#app/platform';
import { generateCommerceSessionId } from '#app/telemetry';
import { type Channel, useMaybeTheatreStoreApi } from '#app/theatre-session';
import { useZibsConfigAvailability, useZibsConfigFailureToast } from './zibs-config';

/** What the viewer can cheer with in the channel, kept current by push messages. */
export function useCheerData({ id: channelId, login: channelLogin, viewer }: Channel) {
  const { data, error, refetch } = useQuery(CHAT_CHEERMOTES_QUERY, {
    variables: { channelLogin },
    skip: !channelLogin,
    // Without the balance, or one cheermote's picture, the viewer can still cheer.
    errorPolicy: 'all',
  });
  const config = data?.cheerConfig;
  const cheer = data?.channel?.cheer;
  useCheerSettingsSync(channelId, cheer?.settings?.id);
  // A theatre syncs the balance itself, also while it shows no chat.
  const isInTheatre = useMaybeTheatreStoreApi() !== null;
  useZibsBalanceSync(viewer.id, viewer.isLoggedIn && !isInTheatre);

  const options = useMemo(() => {
    const cheerMinimums = {
      cheerMinimumZibs: cheer?.settings?.cheerMinimumZibs ?? 1,
      emoteMinimumZibs: cheer?.settings?.emoteMinimumZibs ?? 1,
    };
    const all = cheer ? flattenCheermotes(config, cheer) : [];
    // A tile's amount is sent as a single cheermote, so it must meet both minimums.
    const minimum = Math.max(cheerMinimums.cheerMinimumZibs, cheerMinimums.emoteMinimumZibs);
    const cheerOptions = filterCheerOptionsByCheerMinimum(all, minimum);
    return { cheerMinimums, cheerOptions, paletteCheerOptions: selectPaletteCheerOptions(cheerOptions) };
  }, [config, cheer]);

  const isEmpty = options.cheerOptions.length === 0;
  const failed = Boolean(error) && isEmpty;
  const cheerDataState = zibsLoadState({ settled: Boolean(data), failed, isEmpty });
  const cheerConfigResolved = isZibsLoadResolved(cheerDataState);
  useZibsConfigFailureToast(failed ? channelLogin : null);
  useZibsConfigAvailability(channelId, cheerConfigResolved, failed);

  const zibsBalance = data?.currentUser?.zibsBalance ?? null;
  const hasBalanceFailed = zibsBalance === null && hasErroredPath(error, ['currentUser']);

  const [ids] = useState(() => ({ zibsSessionId: generateCommerceSessionId(), zibsTrackingId: newGuid() }));
  return {
    ...options,
    ...ids,
    cheerLookup: useChannelCheermotes(channelLogin),
    zibsBalance,
    zibsBalanceState: hasBalanceFailed ? 'failed' : cheerDataState,
    zibsEnabled: Boolean(cheer),
    cheerConfigResolved,
    cheerDataState,
    retryCheerData: useCallback(() => void refetch().catch(noop), [refetch]),
  };
}
