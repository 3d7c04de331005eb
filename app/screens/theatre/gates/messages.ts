import { defineMessages } from '#app/components';

export const messages = defineMessages({
  goBack: { id: 'Gates.goBack', defaultMessage: 'Go back' },

  restricted: { id: 'Gates.restricted', defaultMessage: "You can''t watch this channel" },
  restrictedWhy: {
    id: 'Gates.restrictedWhy',
    defaultMessage: "Your account is restricted on {channel}''s channel.",
  },
  banned: { id: 'Gates.banned', defaultMessage: "You''re banned from this channel" },
  bannedWhy: {
    id: 'Gates.bannedWhy',
    defaultMessage: "As long as the ban lasts, you can''t watch {channel}''s streams.",
  },
  mature: { id: 'Gates.mature', defaultMessage: 'Intended for certain audiences' },
  matureWhy: { id: 'Gates.matureWhy', defaultMessage: 'May contain: {labelList}' },
  matureWhyUnlabelled: {
    id: 'Gates.matureWhyUnlabelled',
    defaultMessage: '{channel} has marked this stream as not suitable for everyone.',
  },
  matureAccept: { id: 'Gates.matureAccept', defaultMessage: 'Start watching' },
  guardianLimited: { id: 'Gates.guardianLimited', defaultMessage: 'Not available on this account' },
  guardianLimitedWhy: {
    id: 'Gates.guardianLimitedWhy',
    defaultMessage: 'Your guardian has limited streams like this one. You can ask them to change that.',
  },
  userLimited: { id: 'Gates.userLimited', defaultMessage: 'Hidden by your content settings' },
  userLimitedWhy: {
    id: 'Gates.userLimitedWhy',
    defaultMessage: 'You chose not to see streams like this one.',
  },
  userLimitedAccept: { id: 'Gates.userLimitedAccept', defaultMessage: 'Watch this time' },
  age: { id: 'Gates.age', defaultMessage: 'Not available to you' },
  ageWhy: {
    id: 'Gates.ageWhy',
    defaultMessage: "This stream can''t be shown to viewers of your age or in your region.",
  },
  ageVerification: { id: 'Gates.ageVerification', defaultMessage: 'For verified adults only' },
  ageVerificationWhy: {
    id: 'Gates.ageVerificationWhy',
    defaultMessage: 'In your region, only viewers who have verified their age can watch this stream.',
  },
  ageVerificationStart: { id: 'Gates.ageVerificationStart', defaultMessage: 'Verify age' },
  loadFailure: { id: 'Gates.loadFailure', defaultMessage: "This stream didn''t load" },
  unknownChannel: { id: 'Gates.unknownChannel', defaultMessage: "There''s nobody here" },
  unknownChannelWhy: {
    id: 'Gates.unknownChannelWhy',
    defaultMessage: "A channel called {channel} doesn''t exist, or not any more.",
  },

  crashHeading: { id: 'Gates.crashHeading', defaultMessage: "This content isn''t available" },
  crashBody: { id: 'Gates.crashBody', defaultMessage: 'Something went wrong on our end.' },

  dateOfBirth: {
    id: 'Gates.dateOfBirth',
    defaultMessage: 'You must be {requiredAge} to view this content. Please enter your date of birth.',
  },
  tooYoung: {
    id: 'Gates.tooYoung',
    defaultMessage: 'Sorry, you must be over the age of {requiredAge} to view this content.',
  },
  // Of birth.
  month: { id: 'Gates.month', defaultMessage: 'Month' },
  monthValue: { id: 'Gates.monthValue', defaultMessage: 'Month: {value}' },
  day: { id: 'Gates.day', defaultMessage: 'Day' },
  dayValue: { id: 'Gates.dayValue', defaultMessage: 'Day: {value}' },
  year: { id: 'Gates.year', defaultMessage: 'Year' },
  yearValue: { id: 'Gates.yearValue', defaultMessage: 'Year: {value}' },
  submit: { id: 'Gates.submit', defaultMessage: 'Submit' },
  formGoBack: { id: 'Gates.formGoBack', defaultMessage: 'Go Back' },
});
