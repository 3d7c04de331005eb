import { defineMessages } from '#app/components';

export const topSupporterMessages = defineMessages({
  tabLabel: { id: 'TopSupporter.tabLabel', defaultMessage: 'Top Supporters' },
  collapsedEmpty: {
    id: 'TopSupporter.collapsedEmpty',
    defaultMessage:
      '{count, plural, one {Top # gifter unlocks a badge!} other {Top # gifters unlock a badge!}}',
  },
  banner: {
    id: 'TopSupporter.banner',
    defaultMessage:
      '{count, plural, one {Top # unlocks <strong>{badgeName}</strong>} other {Top # unlock <strong>{badgeName}</strong>}}',
  },
  unlockRules: {
    id: 'TopSupporter.unlockRules',
    defaultMessage:
      "Badge is equipped to the Top {count} gifters during the event. Finish in the Top {count} to keep it at the end of the event. Anonymous Gifts don''t contribute to ranking.",
  },
  endsOn: {
    id: 'TopSupporter.endsOn',
    defaultMessage: 'Ends on {date} at {time}. <link>Terms apply.</link>',
  },
});
