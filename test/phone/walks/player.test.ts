import { describeWalks } from './describe-walks';
import { drag, find, gone, see, setFlags, start, switchOn, theatre, withControls } from './steps';

describeWalks({
  'video stats': [
    theatre('orla'),
    withControls('player-controls-settings'),
    switchOn('playback-video-stats-toggle'),
    find('video-stats'),
  ],
  captions: [
    theatre('orla'),
    withControls('player-controls-settings'),
    'playback-captions-settings',
    'caption-preset-yellow-on-blue',
  ],
  rewind: [theatre('orla'), withControls(drag('dvr-controls-scrubber', 0)), find('dvr-jump-to-live')],
  share: [theatre('orla'), withControls('player-controls-share'), 'theatre-share-copy', see('Link copied')],
  'share with another app': [
    theatre('orla'),
    withControls('player-controls-share'),
    'theatre-share-system',
    gone('theatre-share-system'),
  ],
  'clip creation': [
    theatre('orla'),
    find('chat-connected-line'),
    withControls('player-controls-clips'),
    'create-clip-close',
    gone('create-clip'),
  ],
  'age verification': [
    theatre('nightowl_nic'),
    find('content-gate-accept'),
    'content-gate-accept',
    find('age-verification'),
  ],
  'subscribers-only preview': [theatre('quill_club'), 'sub-only-info-dismiss', gone('sub-only-info-sheet')],
  'past broadcast': [
    start('VexoraRNTheatre', { videoId: '90201' }),
    withControls(drag('corvale-vod-controls-scrubber', 0), 'corvale-vod-tap-layer'),
    withControls('player-controls-settings', 'corvale-vod-tap-layer'),
    'corvale-vod-speed-2',
  ],
  'classic past broadcast without a host to show it': [
    setFlags({ 'pemmaro-corvale-vod': false }),
    start('VexoraRNTheatre', { videoId: '90201' }),
    see("This video isn't available here."),
  ],
});
