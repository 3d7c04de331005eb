import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';

const messages = defineMessages({
  title: { id: 'WeeklyRewards.helpTitle', defaultMessage: 'Weekly Rewards Guide' },
});

export const openWeeklyRewardsHelp = (intl: IntlShape): void =>
  openLegalLink(`${endpoints().help}/s/article/weekly-rewards`, intl.formatMessage(messages.title));
