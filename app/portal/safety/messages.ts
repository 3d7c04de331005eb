import { defineMessages } from '#app/components';

export const messages = defineMessages({
  genericTitle: { id: 'M46ciO', defaultMessage: "Time's up for today" },
  genericSubtitle: {
    id: 'Qa6p+T',
    defaultMessage: 'You have reached your daily screen time limit for Vexora. Come back tomorrow!',
  },
  flcModalLabel: { id: 'WJihmS', defaultMessage: 'Restriction' },
  flcGenericTitle: { id: 'T1SpQp', defaultMessage: 'Action cannot be completed' },
  flcGenericSubtitle: {
    id: 'aMyP3q',
    defaultMessage:
      "Your account is temporarily suspended due to a violation of Vexora's Community Guidelines.",
  },
  flcViewViolation: { id: 'vlqbxF', defaultMessage: 'View Violation' },
  flcClose: { id: 'qNZ4jc', defaultMessage: 'Close' },
});
