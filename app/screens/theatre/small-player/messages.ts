import { defineMessages } from '#app/components';

export const messages = defineMessages({
  play: { id: 'QzyblM', defaultMessage: 'Play' },
  pause: { id: 'dd1+xY', defaultMessage: 'Pause' },
  mute: { id: 'PlayerControls.mute', defaultMessage: 'Mute' },
  unmute: { id: 'PlayerControls.unmute', defaultMessage: 'Unmute' },
  window: { id: 'MiniPlayer.window', defaultMessage: 'Mini player: {channel}' },
  expand: { id: 'MiniPlayer.expand', defaultMessage: 'Expand' },
  close: { id: 'MiniPlayer.close', defaultMessage: 'Close mini player' },
  preparing: { id: 'MiniPlayer.preparing', defaultMessage: 'Loading' },
  blocked: { id: 'MiniPlayer.blocked', defaultMessage: 'Expand to continue' },
});
