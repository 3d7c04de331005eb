import { defineMessages } from '#app/components';

export const raidMessages = defineMessages({
  raiding: {
    id: 'Raid.raiding',
    defaultMessage:
      '{count, plural, one {Raiding <b>{name}</b> with # viewer.} other {Raiding <b>{name}</b> with # viewers.}}',
  },
  waiting: {
    id: 'Raid.waiting',
    defaultMessage:
      '{count, plural, one {<b># viewer</b> is waiting to raid <b>{name}</b>.} other {<b># viewers</b> are waiting to raid <b>{name}</b>.}}',
  },
  ready: {
    id: 'Raid.ready',
    defaultMessage:
      '{count, plural, one {<b># viewer</b> is ready to raid <b>{name}</b> now.} other {<b># viewers</b> are ready to raid <b>{name}</b> now.}}',
  },
  join: { id: 'Raid.join', defaultMessage: 'Join' },
  joinLabel: { id: 'Raid.joinLabel', defaultMessage: 'Join raid' },
  leave: { id: 'Raid.leave', defaultMessage: 'Leave' },
  leaveLabel: { id: 'Raid.leaveLabel', defaultMessage: 'Leave raid' },
  cancel: { id: 'Raid.cancel', defaultMessage: 'Cancel' },
  go: { id: 'Raid.go', defaultMessage: 'Raid Now' },
  logIn: { id: 'Raid.logIn', defaultMessage: 'Log in to join the raid.' },
  updateFailed: {
    id: 'Raid.updateFailed',
    defaultMessage: "Couldn''t update your raid status. Please try again.",
  },
  cancelFailed: { id: 'Raid.cancelFailed', defaultMessage: "Couldn''t cancel the raid. Please try again." },
  goFailed: { id: 'Raid.goFailed', defaultMessage: "Couldn''t start the raid. Please try again." },
});
