import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({ options: { id: 'oQcxQV', defaultMessage: 'Channel options' } });

/** The channel that the menu acts on. */
export interface ChannelMenuTarget {
  channelId: string;
  login?: string | null;
  displayName?: string | null;
  gameName?: string | null;
  isPartner?: boolean | null;
  isLive: boolean;
}

export const CHANNEL_MENU_A11Y_ACTION_NAME = 'openMenu';

/** The accessibility action that stands for a row's long press. */
export const channelMenuA11yAction = ({ formatMessage }: Pick<IntlShape, 'formatMessage'>) => ({
  name: CHANNEL_MENU_A11Y_ACTION_NAME,
  label: formatMessage(messages.options),
});

export const nameOf = ({ displayName, login }: ChannelMenuTarget): string => displayName || login || '';
