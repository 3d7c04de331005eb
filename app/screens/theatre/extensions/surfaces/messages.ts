import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'Extensions.title', defaultMessage: 'Extensions' },
  manage: { id: 'Extensions.manage', defaultMessage: 'Manage' },
  done: { id: 'Extensions.done', defaultMessage: 'Done' },
  loadFailed: { id: 'Extensions.loadFailed', defaultMessage: 'Unable to load extension' },
  pageFailed: { id: 'Extensions.pageFailed', defaultMessage: "This extension didn't load" },
  unreleased: {
    id: 'Extensions.unreleased',
    defaultMessage:
      'This is a Test Extension that Vexora has not evaluated; it may not be ready for primetime. Proceed only if you are familiar with the developer, the Extension, or Channel.',
  },
  accept: { id: 'Extensions.accept', defaultMessage: 'Accept' },
  learnMore: { id: 'Extensions.learnMore', defaultMessage: 'Learn More' },
  cancel: { id: 'Extensions.cancel', defaultMessage: 'Cancel' },

  zibsTitle: { id: 'Extensions.zibsTitle', defaultMessage: 'Use Zibs?' },
  zibsTitleFor: { id: 'Extensions.zibsTitleFor', defaultMessage: 'Use Zibs in {extension}?' },
  zibsBalance: { id: 'Extensions.zibsBalance', defaultMessage: 'Your balance: {balance, number}' },
  zibsShort: { id: 'Extensions.zibsShort', defaultMessage: 'You need {missing, number} more.' },
  zibsConfirm: { id: 'Extensions.zibsConfirm', defaultMessage: 'Use {price, number} Zibs' },
  zibsBuy: { id: 'Extensions.zibsBuy', defaultMessage: 'Get Zibs' },
  zibsSuccess: {
    id: 'Extensions.zibsSuccess',
    defaultMessage: 'Success! Your Zibs balance is now {balance}',
  },
  zibsFailed: { id: 'Extensions.zibsFailed', defaultMessage: 'Unable to use Zibs in this extension' },

  followTitle: { id: 'Extensions.followTitle', defaultMessage: 'Follow {channel}?' },
  followBody: {
    id: 'Extensions.followBody',
    defaultMessage: 'This extension suggests following the channel.',
  },
  follow: { id: 'Extensions.follow', defaultMessage: 'Follow' },
  followFailed: { id: 'Extensions.followFailed', defaultMessage: 'Unable to follow this channel' },

  identityTitle: { id: 'Extensions.identityTitle', defaultMessage: 'Share your identity with {extension}?' },
  identityBody: {
    id: 'Extensions.identityBody',
    defaultMessage: 'Its developer will see your username. You can stop sharing under Manage.',
  },
  link: { id: 'Extensions.link', defaultMessage: 'Share my identity' },
  unlink: { id: 'Extensions.unlink', defaultMessage: 'Stop sharing my identity' },
  linkFailed: { id: 'Extensions.linkFailed', defaultMessage: 'Unable to change what you share. Try again.' },

  version: { id: 'Extensions.version', defaultMessage: 'Version {version}' },
  source: { id: 'Extensions.source', defaultMessage: 'Loaded from {origin}' },
  details: { id: 'Extensions.details', defaultMessage: 'View details' },
  report: { id: 'Extensions.report', defaultMessage: 'Report extension' },
});
