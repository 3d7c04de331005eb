import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  following: { id: 'Follow.following', defaultMessage: 'You are now following!' },
  followingChannel: { id: 'Follow.followingChannel', defaultMessage: 'You are now following {displayName}!' },
});

/** Confirms a follow. */
export const followedText = ({ formatMessage }: IntlShape, displayName: string | null | undefined): string =>
  displayName ? formatMessage(messages.followingChannel, { displayName }) : formatMessage(messages.following);
