/*
 * Finds the channel from which a shared-chat message was relayed and shows it as a small tag with
 * avatar and name. `useSharedChatSourceTag` looks among the channels that the caller already knows
 * and asks the service only if that fails. A result other than null can go straight to
 * `SharedChatSource`.
 */
import { useQuery } from '@apollo/client/react';
import { StyleSheet, View } from 'react-native';
import { Avatar, CoreText, createThemeStyles, spacing, useTheme } from '#app/components';
import { graphql } from '#app/graphql';

export const SHARED_CHAT_PARTICIPANTS_QUERY = graphql(`
  query SharedChatParticipants($ids: [ID!]) {
    users(ids: $ids) {
      id
      login
      displayName
      profileImageURL(width: 50)
      primaryColorHex
    }
  }
`);

/** Loads shared-chat participants by id. Skips the query for an empty list. */
export const useSharedChatParticipants = (ids: readonly string[]) =>
  useQuery(SHARED_CHAT_PARTICIPANTS_QUERY, { variables: { ids: [...ids] }, skip: ids.length === 0 });

export interface SharedChatSourceTag {
  channelLogin: string;
  channelDisplayName: string;
  profileImageURL: string | null;
}

/**
 * Fits both the caller's channels and the users from the query. All but the ID may be missing, so
 * the hook fills the gaps before it returns a tag.
 */
interface Channel {
  id: string;
  login?: string | null;
  displayName?: string | null;
  profileImageURL?: string | null;
}

const NOBODY: readonly string[] = [];

/** The source channel of a message relayed by shared chat. */
export function useSharedChatSourceTag(
  sourceChannelID: string | null | undefined,
  knownChannels: ReadonlyMap<string, Channel>,
): SharedChatSourceTag | null {
  const known = sourceChannelID ? knownChannels.get(sourceChannelID) : undefined;
  // Hooks must run on each render, so this one is called even with nothing to load, and the empty
  // list makes it skip. Source "7" passes `["7"]` if it is unknown, and `NOBODY` if it is in the
  // map.
  const { data } = useSharedChatParticipants(sourceChannelID && !known ? [sourceChannelID] : NOBODY);
  // Matched by ID, since the list may hold null entries.
  const source = known ?? data?.users?.find((user) => user?.id === sourceChannelID);
  // Null covers a message without a source, a query that hasn't delivered, and a channel without a
  // login.
  if (!sourceChannelID || !source?.login) return null;
  // `||` replaces an empty display name with the login too, not just a missing one.
  return {
    channelLogin: source.login,
    channelDisplayName: source.displayName || source.login,
    profileImageURL: source.profileImageURL ?? null,
  };
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    tag: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: spacing.s0050,
      padding: spacing.s0050,
      paddingEnd: spacing.s0100,
      borderRadius: radii.rounded,
      backgroundColor: colors.backgroundAlt2,
    },
  }),
);

export function SharedChatSource({ tag, testID }: { tag: SharedChatSourceTag; testID: string }) {
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.tag} testID={`${testID}-source-channel`}>
      <Avatar size={20} src={tag.profileImageURL} userLogin={tag.channelLogin} alt="" />
      <CoreText type="caption" bold>
        {tag.channelDisplayName}
      </CoreText>
    </View>
  );
}
