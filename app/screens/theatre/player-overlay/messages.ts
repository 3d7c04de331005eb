import { defineMessages } from '#app/components';

export const messages = defineMessages({
  play: { id: 'QzyblM', defaultMessage: 'Play' },
  pause: { id: 'dd1+xY', defaultMessage: 'Pause' },
  // A button: makes a clip.
  clip: { id: '+gG/7u', defaultMessage: 'Clip' },

  showControls: { id: 'PlayerControls.show', defaultMessage: 'Show player controls' },
  hideControls: { id: 'PlayerControls.hide', defaultMessage: 'Hide player controls' },
  minimize: { id: 'PlayerControls.minimize', defaultMessage: 'Minimize' },
  share: { id: 'PlayerControls.share', defaultMessage: 'Share' },
  // A menu with more commands.
  more: { id: 'PlayerControls.more', defaultMessage: 'More' },
  settings: { id: 'PlayerControls.settings', defaultMessage: 'Playback settings' },
  mute: { id: 'PlayerControls.mute', defaultMessage: 'Mute' },
  unmute: { id: 'PlayerControls.unmute', defaultMessage: 'Unmute' },
  skipBack: { id: 'PlayerControls.skipBack', defaultMessage: 'Go back {seconds} seconds' },
  skipForward: { id: 'PlayerControls.skipForward', defaultMessage: 'Go forward {seconds} seconds' },
  // A button: back to the live moment.
  live: { id: 'PlayerControls.live', defaultMessage: 'Live' },
  jumpToLive: { id: 'PlayerControls.jumpToLive', defaultMessage: 'Skips playback to the live edge' },

  toColumnChat: { id: 'PlayerControls.columnChat', defaultMessage: 'Show chat beside the video' },
  toOverlayChat: { id: 'PlayerControls.overlayChat', defaultMessage: 'Show chat over the video' },
  toNoChat: { id: 'PlayerControls.noChat', defaultMessage: 'Hide chat' },
  fullScreen: { id: 'PlayerControls.fullScreen', defaultMessage: 'Full screen' },
  exitFullScreen: { id: 'PlayerControls.exitFullScreen', defaultMessage: 'Exit full screen' },
  fillScreen: { id: 'PlayerControls.fillScreen', defaultMessage: 'Fill the screen' },
  fitScreen: { id: 'PlayerControls.fitScreen', defaultMessage: 'Show the whole picture' },

  chatOnly: { id: 'PlayerControls.chatOnly', defaultMessage: 'Chat Only' },
  turnOffChatOnly: { id: 'PlayerControls.turnOffChatOnly', defaultMessage: 'Turn off Chat Only' },
  audioOnly: { id: 'PlayerControls.audioOnly', defaultMessage: 'Audio Only' },
  turnOffAudioOnly: { id: 'PlayerControls.turnOffAudioOnly', defaultMessage: 'Turn off Audio Only' },
});
