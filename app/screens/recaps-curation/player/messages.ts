import { defineMessages } from '#app/components';

export const messages = defineMessages({
  rendering: { id: 'P4fgqZ', defaultMessage: 'Rendering clip...' },
  clippedBy: { id: 'YOt7sp', defaultMessage: 'Clipped by {curatorName}' },
  edit: { id: '1CHqRl', defaultMessage: 'Edit' },
  editLabel: { id: 'Yx1N/f', defaultMessage: 'Edit clip' },
  play: { id: 'RecapsCuration.play', defaultMessage: 'Play' },
  pause: { id: 'RecapsCuration.pause', defaultMessage: 'Pause' },
  mute: { id: 'RecapsCuration.mute', defaultMessage: 'Mute' },
  unmute: { id: 'RecapsCuration.unmute', defaultMessage: 'Unmute' },
  seek: { id: 'RecapsCuration.seek', defaultMessage: 'Position in clip' },
  noAddress: { id: 'RecapsCuration.noAddress', defaultMessage: "This clip isn't ready to play yet." },
  playbackFailed: { id: 'RecapsCuration.playbackFailed', defaultMessage: "This clip couldn't be played." },
  retry: { id: 'rShXaF', defaultMessage: 'Retry' },
});
