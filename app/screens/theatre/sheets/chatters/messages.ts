/*
 * Holds the texts of the chatters sheet, from its title and its empty and error states to the name
 * and description of each role. The role texts come in pairs, and sections.ts joins each pair to
 * its role, so a new role needs both.
 */
import { defineMessages } from '#app/components';

/**
 * The texts are in ICU message syntax, where a doubled apostrophe prints as one: "It''s" appears
 * as "It's". A lone apostrophe can start quoted text there, so keep them doubled when editing. The
 * {username} in openDetails is filled with the login of the row.
 */
export const messages = defineMessages({
  title: { id: 'Chatters.title', defaultMessage: 'Community' },
  openDetails: { id: 'Chatters.openDetails', defaultMessage: 'Open details for {username}' },
  empty: {
    id: 'Chatters.empty',
    defaultMessage: "It''s a little too quiet in here. Invite others to watch with you!",
  },
  share: { id: 'Chatters.share', defaultMessage: 'Share' },
  errorTitle: { id: 'Chatters.errorTitle', defaultMessage: 'Oops! Something went wrong.' },
  error: { id: 'Chatters.error', defaultMessage: "We couldn''t load the community list." },
  refresh: { id: 'Chatters.refresh', defaultMessage: 'Refresh' },

  broadcaster: { id: 'Chatters.broadcaster', defaultMessage: 'Broadcaster' },
  broadcasterAbout: {
    id: 'Chatters.broadcasterAbout',
    defaultMessage: 'The host of this channel, serving you the freshest content.',
  },
  staff: { id: 'Chatters.staff', defaultMessage: 'Staff' },
  staffAbout: {
    id: 'Chatters.staffAbout',
    defaultMessage: 'Vexora employees either here to hang out or just passing through.',
  },
  moderator: { id: 'Chatters.moderator', defaultMessage: 'Moderators' },
  moderatorAbout: {
    id: 'Chatters.moderatorAbout',
    defaultMessage: 'Trusted members who help keep our community safe and fun for everyone.',
  },
  vip: { id: 'Chatters.vip', defaultMessage: 'Community VIPs' },
  vipAbout: { id: 'Chatters.vipAbout', defaultMessage: 'Distinguished members of the community.' },
  chatbot: { id: 'Chatters.chatbot', defaultMessage: 'Chat Bots' },
  chatbotAbout: {
    id: 'Chatters.chatbotAbout',
    defaultMessage: 'Bots invited by the broadcaster to assist with info and moderation',
  },
  viewer: { id: 'Chatters.viewer', defaultMessage: 'Viewers' },
  viewerAbout: {
    id: 'Chatters.viewerAbout',
    defaultMessage: 'Some active viewers and chatters in the community.',
  },
});
