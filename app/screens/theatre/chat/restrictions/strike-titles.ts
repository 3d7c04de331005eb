import { defineMessages } from '#app/components';

export const strikeTitles = defineMessages({
  ban: { id: 'ChatRestriction.ban', defaultMessage: "You've been banned from Chat" },
  shortBan: { id: 'ChatRestriction.shortBan', defaultMessage: 'Banned' },
  warning: { id: 'ChatRestriction.warning', defaultMessage: 'Warning received' },
  timeout: { id: 'ChatRestriction.timeout', defaultMessage: 'Timed Out' },
});
