/*
 * Lists a channel's moderators or VIPs as one line for chat. Both handlers work alike: fetch the
 * roster, have `listLogins` sort and join the names, then choose between the list, a notice that
 * there are none and a notice of failure. Unlike runners that may stay silent, they resolve with a
 * text in every case.
 */
import { useApolloClient } from '@apollo/client/react';
import { type IntlShape, useIntl } from 'react-intl';
import { defineMessages, formatUnitList } from '#app/components';
import { graphql } from '#app/graphql';

/**
 * Asks for one page of 100 and no cursor, so a longer roster is listed only in part.
 */
export const CHAT_COMMAND_MODS_QUERY = graphql(`
  query ChatCommand_Mods($login: String!) {
    user(login: $login) {
      id
      mods(first: 100) {
        edges {
          node {
            id
            login
          }
        }
      }
    }
  }
`);

export const CHAT_COMMAND_VIPS_QUERY = graphql(`
  query ChatCommand_Vips($login: String!) {
    user(login: $login) {
      id
      vips(first: 100) {
        edges {
          node {
            id
            login
          }
        }
      }
    }
  }
`);

const messages = defineMessages({
  mods: { id: 'RosterCommand.mods', defaultMessage: 'The moderators of this channel are: {mods}.' },
  noMods: { id: 'RosterCommand.noMods', defaultMessage: 'There are no moderators of this channel.' },
  modsFailed: {
    id: 'RosterCommand.modsFailed',
    defaultMessage: 'There was a problem fetching the list of mods.',
  },
  vips: { id: 'RosterCommand.vips', defaultMessage: 'VIPs for this channel are: {vips}.' },
  noVips: { id: 'RosterCommand.noVips', defaultMessage: 'This channel does not have any VIPs.' },
  vipsFailed: {
    id: 'RosterCommand.vipsFailed',
    defaultMessage: 'There was a problem fetching the list of VIPs. Please try again.',
  },
});

/**
 * Every level may be null, as in the query results, so both rosters fit this one shape.
 */
interface Roster {
  edges?: readonly ({ node?: { login?: string | null } | null } | null)[] | null;
}

/**
 * An edge without a node or login becomes an empty array, which `flatMap` drops: a null edge,
 * "Bob" and "ann" leave two names, with "ann" first since case is ignored. `flatMap` also makes a
 * new array, so the in-place sort doesn't touch the query result.
 */
const listLogins = (intl: IntlShape, { edges }: Roster): string =>
  formatUnitList(
    intl,
    (edges ?? [])
      .flatMap((edge) => edge?.node?.login || [])
      .sort((a, b) => a.toLowerCase().localeCompare(b.toLowerCase())),
  );

export function useRosterCommands({ channelLogin }: { channelLogin: string }) {
  const intl = useIntl();
  const { formatMessage } = intl;
  const client = useApolloClient();
  // Spread into both queries. `network-only` makes a repeated command show who was added or
  // removed meanwhile, and `as const` keeps that policy a literal type, which the query options
  // require.
  const options = { variables: { login: channelLogin }, fetchPolicy: 'network-only' } as const;

  async function handleListMods(): Promise<string> {
    const result = await client.query({ query: CHAT_COMMAND_MODS_QUERY, ...options }).catch(() => null);
    const roster = result?.data?.user?.mods;
    // A failed query and an unknown channel both end here. An empty roster doesn't: it is still an
    // object.
    if (!roster) return formatMessage(messages.modsFailed);
    const mods = listLogins(intl, roster);
    // No names join to an empty string, which selects `noMods`; that message has no placeholder
    // and ignores the value.
    return formatMessage(mods ? messages.mods : messages.noMods, { mods });
  }

  async function handleListVips(): Promise<string> {
    const result = await client.query({ query: CHAT_COMMAND_VIPS_QUERY, ...options }).catch(() => null);
    const roster = result?.data?.user?.vips;
    // Kept apart from an empty list, so that a failed request isn't reported as a channel without
    // VIPs.
    if (!roster) return formatMessage(messages.vipsFailed);
    const vips = listLogins(intl, roster);
    return formatMessage(vips ? messages.vips : messages.noVips, { vips });
  }

  return { handleListMods, handleListVips };
}
