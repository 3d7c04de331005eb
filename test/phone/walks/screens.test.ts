import { describeWalks } from './describe-walks';
import { chat, control, drag, feed, find, gone, see, setFlags, start, type } from './steps';

describeWalks({
  category: [
    start('VexoraRNBrowseCategory', { categorySlug: 'small-talk' }),
    find('category-live-card-tamsin-open'),
    'category-filter-button',
    'category-filter-languages',
    type('language-search-input', 'francais'),
    'language-result-fr',
    'category-filter-sheet-close',
    'category-live-filter-language-fr',
    'browse-category-tabs-videos',
    'category-videos-ARCHIVE-view-all',
    'videos-list-back-button',
    'browse-category-tabs-clips',
    find('category-clips'),
  ],
  activity: [start('VexoraRNActivity'), 'Whispers', find('activity-tab-whispers')],
  'channel profile': [
    start('VexoraRNChannelProfile', { login: 'orla' }),
    find('channel-profile-home-clip_shelf'),
    'channel-profile-tabs-about',
    see('the help pages'),
    'channel-profile-tabs-clips',
    'channel-profile-clips-filter-featured',
    'channel-profile-tabs-videos',
    find('channel-profile-videos-view-all'),
    'channel-profile-tabs-schedule',
    see('Next stream'),
    'channel-profile-tabs-chat',
    find('chat-connected-line'),
  ],
  'Rur Idud': [
    start('VexoraRNModView', { channelID: '907' }),
    find('mod-view-live'),
    find('chat-connected-line'),
  ],
  'developer tools': [
    setFlags({ 'pemmaro-watermark': true }),
    feed,
    'pemmaro-watermark',
    find('devtools-info-build'),
    'devtools-tab-flags',
    'flag-rn-debug-dev-stamp',
    'devtools-tab-latency',
    find('latency-root'),
    'devtools-tab-analytics',
    find('kavel-count'),
    'devtools-tab-errors',
    find('debug-panel-errors-body'),
    'devtools-tab-ads',
    find('dev-tools-ads-fake-ads'),
    'devtools-tab-preview-bundles',
    find('preview-ota-unavailable'),
    'devtools-tab-commerce',
    find('dev-tools-commerce-mock-resub'),
    drag('devtools-handle', 200),
    'devtools-close',
  ],
  'player demo': [
    setFlags({ 'pemmaro-watermark': true }),
    start('VexoraRN'),
    'pemmaro-watermark',
    'devtools-player-demo',
    find('prennic-player'),
    'toggle-mute',
    'back-to-feed',
    gone('prennic-player'),
  ],
  'simulated theatre event': [
    setFlags({ 'pemmaro-watermark': true }),
    ...chat('pax'),
    'pemmaro-watermark',
    'devtools-tab-theatre-events',
    see('Fires a synthetic event'),
    'dev-tools-theatre-event-simulator-shoutout',
    see('Community Highlights ✓'),
  ],
});

describeWalks(
  {
    'recaps curation': [
      control('recaps', {}),
      start('VexoraRNRecapsCuration', { channelID: '900' }),
      'recaps-curation-remove-clip',
      see('4 of 10 in Recap'),
      'recaps-curation-dismiss',
      find('recaps-curation-title'),
    ],
    'own profile': [
      start('VexoraRNChannelProfile', { presentation: 'tab-root' }),
      find('channel-profile-stream-manager-button'),
    ],
  },
  { token: 'orla-token' },
);

describeWalks(
  {
    'warm-up, then login': [
      start('VexoraRNWarmup'),
      start('VexoraRN'),
      'feed-follow-orla',
      find('login-code'),
      control('approve-login', { login: 'me' }),
      gone('login-code'),
    ],
  },
  { token: undefined },
);
