import { defineMessages } from '#app/components';

export const messages = defineMessages({
  available: { id: 'QjXwm8', defaultMessage: 'Cast to device' },
  connecting: { id: 'NrmuTA', defaultMessage: 'Connecting to cast device' },
  connected: { id: 'iQztsG', defaultMessage: 'Stop Casting' },
  playingOn: { id: 'g60BTE', defaultMessage: 'Playing on {deviceName}' },
  unnamedDevice: { id: 'q747kc', defaultMessage: 'your device' },
});
