import { graphql } from '../generated';

/** Whether a channel lets its moderators pin messages. The app and the portal pages share it. */
export const PINNED_CHAT_SETTINGS_QUERY = graphql(`
  query PinnedChatSettings($channelID: ID!) {
    channel(id: $channelID) {
      id
      pinnedChatSettings {
        isModAccessEnabled
      }
    }
  }
`);
