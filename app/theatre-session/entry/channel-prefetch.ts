import type { ApolloClient } from '@apollo/client';
import { UNBATCHED } from '#app/graphql';
import { noop, type PlatformFlags } from '#app/platform';
import { CORVALE_FLAG, CORVALE_SPLIT_VIEW_FLAG, DUAL_FORMAT_FIELD_FLAG } from '#app/player';
import { isTabletDevice } from '#app/telemetry';
import { NATIVE_CHANNEL_LIVE_QUERY } from '../channel-query';

const isOn = (flags: PlatformFlags | undefined, flag: string): boolean =>
  flags?.getBoolean(flag, false) ?? false;

/** Viewers who can't get the Corvale stage aren't exposed to its experiment. */
export const isCorvaleOn = (flags: PlatformFlags | undefined, servesPortrait: boolean): boolean =>
  !isTabletDevice() && (servesPortrait || isOn(flags, CORVALE_SPLIT_VIEW_FLAG)) && isOn(flags, CORVALE_FLAG);

/** Whether the theatre asks for the stream's two formats. */
export const includesDualFormat = (flags: PlatformFlags | undefined, servesPortrait: boolean): boolean =>
  isOn(flags, DUAL_FORMAT_FIELD_FLAG) || isCorvaleOn(flags, servesPortrait);

/** Requests the channel's data while its theatre still renders. The theatre's own query joins this request. */
export function prefetchTheatreChannel(
  client: ApolloClient,
  flags: PlatformFlags | undefined,
  { channelLogin: login, servesPortrait }: { channelLogin: string; servesPortrait: boolean },
): void {
  const variables = { login, includeDualFormat: includesDualFormat(flags, servesPortrait) };
  client
    .query({
      query: NATIVE_CHANNEL_LIVE_QUERY,
      variables,
      fetchPolicy: 'network-only',
      errorPolicy: 'all',
      context: UNBATCHED,
    })
    .catch(noop);
}
