import { defineMessages } from '#app/components';

export const messages = defineMessages({
  available: { id: 'QjXwm8', defaultMessage: 'Cast to device' },
  connecting: { id: 'NrmuTA', defaultMessage: 'Connecting to cast device' },
  connected: { id: 'iQztsG', defaultMessage: 'Stop Casting' },
  playingOn: { id: 'g60BTE', defaultMessage: 'Playing on {deviceName}' },
  // Stands for a missing name in "Playing on {deviceName}", and nowhere else.
  unnamedDevice: { id: 'q747kc', defaultMessage: 'your device' },
});
