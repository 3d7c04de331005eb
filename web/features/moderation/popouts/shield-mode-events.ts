import type { ApolloClient } from '@apollo/client';
import { type DocumentType, graphql } from '#app/graphql';
import type { ValueOf } from '#web/core-ui/theme';

/** The types of the push messages about shield mode and its automatic bans. */
export const ShieldModeEventType = {
  ShieldModeStateUpdate: 'UPDATE_CHANNEL_MODERATION_MODE',
  ShieldModeSettingsUpdate: 'UPDATE_SHIELD_MODE_SETTINGS',
  ShieldModeShortcutUpdate: 'UPDATE_SHIELD_MODE_SHORTCUT',
  AutoBanAddTerm: 'AUTO_BAN_ADD_TERM',
  AutoBanDeleteTerm: 'AUTO_BAN_DELETE_TERM',
  AutoBanAddEvent: 'AUTO_BAN_ADD_EVENT',
  AutoBanAcknowledgeEvents: 'AUTO_BAN_ACKNOWLEDGE_EVENTS',
} as const;
export type ShieldModeEventType = ValueOf<typeof ShieldModeEventType>;

export const isShieldModeEventType = (type: string): type is ShieldModeEventType =>
  Object.values<string>(ShieldModeEventType).includes(type);

export const shieldModeKey = (first: string, second: string): string => `shield-mode.${first}.${second}`;

const SHIELD_MODE_USER_QUERY = graphql(`
  query PortalShieldModeUser($id: ID!) {
    user(id: $id) {
      __typename
      id
      login
      displayName
      profileImageURL(width: 50)
    }
  }
`);

type ShieldModeUser = DocumentType<typeof SHIELD_MODE_USER_QUERY>['user'];

interface PayloadUser {
  id: string;
  login?: string | null;
  display_name?: string | null;
  /** The picture's URL, in which "%s" stands for the size. */
  profile_image_url?: string | null;
}

/** A push payload's user as a GraphQL record. Only a user without a login is looked up, which can reject. */
export async function resolveShieldModeUser(
  client: ApolloClient,
  user: PayloadUser | null | undefined,
): Promise<ShieldModeUser> {
  if (!user) return null;
  const { id, login } = user;
  if (!login) {
    const { data } = await client.query({ query: SHIELD_MODE_USER_QUERY, variables: { id } });
    return data?.user ?? null;
  }
  return {
    __typename: 'User',
    id,
    login,
    displayName: user.display_name || login,
    profileImageURL: user.profile_image_url?.replaceAll('%s', '50x50') ?? null,
  };
}
