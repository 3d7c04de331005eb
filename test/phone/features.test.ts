import { describe, expect, it } from 'vitest';
import { EFFECTS } from '../../service/chat/lines';
import { type Phone, withPhones } from './phone';

const phones = withPhones();

const CLIP = 'the-apple-incident-90051';
const FLAGS = {
  'pemmaro-clip-comments': true,
  'pemmaro-clip-menu-options': true,
  'pemmaro-clips-mdf-scrubbar': true,
  'pemmaro-corvale': true,
  'pemmaro-corvale-vod': true,
};

/** A string is a view to tap. */
type Step = string | ((phone: Phone) => unknown);

const start =
  (surface: string, props?: object): Step =>
  (phone) =>
    phone.start(surface, props);
const find =
  (query: string): Step =>
  (phone) =>
    phone.find(query);
const see =
  (text: string): Step =>
  (phone) =>
    phone.see(text);
const type =
  (query: string, text: string): Step =>
  (phone) =>
    phone.type(query, text);
const drag =
  (query: string, distance: number): Step =>
  (phone) =>
    phone.drag(query, distance);
/** A native switch handles its own touches, and reports only the change. */
const switchOn =
  (query: string): Step =>
  async (phone) =>
    phone.emit(await phone.find(query), 'topChange', { value: true });
const control =
  (name: string, args: Record<string, unknown>): Step =>
  () =>
    phones.service.control(name, args);
const listensTo =
  (topic: string): Step =>
  (phone) =>
    phone.until(() => expect(JSON.stringify(phones.service.control('push-listeners'))).toContain(topic));

const feed = start('VexoraRNFeed');
const clip = start('VexoraRNFeed', { tab: 'clips', clipSlug: CLIP });
const theatre = (channelLogin: string) => start('VexoraRNTheatre', { channelLogin });
const chat = (channel: string) => [theatre(channel), find('chat-connected-line')];
const say = (channel: string) => control('chat-say', { channel, login: 'noor', text: 'apples for sale' });

/** Pulls the live list down, and expects the stories shelf to push the tabs down. */
async function unfoldStories(phone: Phone): Promise<void> {
  await phone.drag('feed-stream-orla', 100);
  const tabs = await phone.find('feed-tabs-row');
  await phone.until(() => expect(tabs.closest((view) => view.shownTop > 100)).toBeDefined());
}

const WALKS: Record<string, Step[]> = {
  'clip comments': [
    clip,
    `feed-clip-comments-${CLIP}`,
    'View 1 reply',
    see('We do not speak of it'),
    type('clip-comments-input', 'a fine apple'),
    'clip-comments-header-close',
  ],
  'clip scrubber and share': [
    clip,
    drag('feed-clip-scrubber', 0),
    `feed-clip-share-${CLIP}`,
    'clip-share-copy',
    see('Clip link copied'),
  ],
  'clip reactions and menu': [
    clip,
    `feed-clip-reactions-${CLIP}-button`,
    `feed-menu-${CLIP}`,
    see('Auto-Advance to Next Clip'),
  ],
  'stories shelf': [feed, find('stories-shelf'), find('feed-stream-orla'), unfoldStories],
  following: [
    start('VexoraRNFeed', { tab: 'following' }),
    find('following-mod-marlow'),
    see('Continue Watching'),
    (phone) => phone.hold('following-channel-orla', 'following-channel-menu-unfollow'),
  ],
  'stories viewer': [feed, find('feed-stream-orla'), unfoldStories, 'story-orla', find('stories-progress-1')],
  category: [
    start('VexoraRNBrowseCategory', { categorySlug: 'small-talk' }),
    find('category-live-card-orla-open'),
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
  'recaps shelf': [
    control('recaps', {}),
    control('set-flags', { 'pemmaro-discovery-feed-recaps-shelf': true }),
    feed,
    find('recaps-shelf-card-0'),
    find('recaps-shelf-ftue'),
    control('set-flags', { 'pemmaro-discovery-feed-recaps-shelf': false }),
    control('recaps', { channels: [] }),
  ],
  'card menu': [
    feed,
    'feed-menu-orla',
    'feed-overflow-not-interested',
    'feed-feedback-submit',
    'Undo',
    find('feed-stream-orla'),
  ],
  'feed ads': [
    control('ads', { on: true }),
    control('feed-ads', { next: ['video'] }),
    feed,
    find('feed-ad-video-view'),
    'feed-ad-dsa-chip',
    find('dsa-wizard-webview'),
  ],
  'chat settings': [...chat('marlow'), 'chat-settings-button', 'chat-settings-held', find('held-filters')],
  'message menu': [
    ...chat('marlow'),
    say('marlow'),
    see('apples for sale'),
    (phone) => phone.hold('chat-message', 'chat-message-menu'),
    'Pin message',
    see('Message pinned'),
  ],
  'message effects': [
    ...chat('orla'),
    ...EFFECTS.flatMap((effect) => [
      control('chat-effect', { channel: 'orla', effect, text: effect }),
      see(effect),
    ]),
    find('chat-message-effect'),
  ],
  callout: [
    theatre('orla'),
    listensTo('user-private-callouts'),
    control('callout', { sample: 'chat' }),
    'generic-callout-close',
    find('chat-inlineprivatecallout-line'),
  ],
  'points tray': [
    ...chat('orla'),
    control('perform', { scene: 'prediction', channel: 'orla', seconds: 600 }),
    'chat-tray-button-points',
    'reward-center-ftue-get-started',
    find('tray-prediction'),
    'community-goal-900-night',
    find('community-goal-contribute-max'),
  ],
  'highlights and leaderboard': [
    control('leaderboards', { channel: 'orla' }),
    ...chat('orla'),
    listensTo('poll'),
    control('play', { event: 'poll-start', channel: 'orla' }),
    see('Where to next?'),
    'highlight-chrome-toggle',
    find('highlight-channel-poll-vote'),
    find('channel-leaderboard-entry'),
  ],
  Zelvane: [
    control('zelvane-start', { channel: 'orla', variant: 'treasure' }),
    ...chat('orla'),
    find('highlight-zelvane-card'),
    'highlight-chrome-toggle',
    'highlight-zelvane-rewards',
    find('highlight-zelvane-reward-info'),
  ],
  Trovik: [
    control('set-flags', { 'pemmaro-trovik': true }),
    control('trovik-start', { channel: 'orla' }),
    ...chat('orla'),
    find('highlight-trovik-art'),
    'highlight-trovik-pause',
  ],
  'emote picker and collection': [
    control('set-flags', { pemmaro_emote_leveling: true }),
    ...chat('orla'),
    'chat-tray-button-emote',
    'emote-picker-collection',
    see('0/40 Emotes'),
    'collectible-tile-881010',
  ],
  'cheer tray and Zibs store': [
    ...chat('orla'),
    'chat-tray-button-cheer',
    'cheer-tile-Cheer-5000',
    find('zibs-header'),
    'zibs-tray-get-zibs',
    see('This device has no store to buy Zibs in.'),
  ],
  'support panel': [
    theatre('orla'),
    'support-subscribe',
    find('subscription-card-1'),
    'support-panel-mode-gift',
    find('gift-bundle-5'),
  ],
  'video stats': [
    theatre('orla'),
    'player-controls-settings',
    switchOn('playback-video-stats-toggle'),
    find('video-stats'),
  ],
  captions: [
    theatre('orla'),
    'player-controls-settings',
    'playback-captions-settings',
    'caption-preset-yellow-on-blue',
  ],
  rewind: [theatre('orla'), drag('dvr-controls-scrubber', 0), find('dvr-jump-to-live')],
  share: [theatre('orla'), 'player-controls-share', 'theatre-share-copy', see('Link copied')],
  Community: [theatre('orla'), 'viewer-stats-viewers', 'chatter-row-orla', find('chat-viewer-card-sheet')],
  'sponsor ribbon': [theatre('hex_and_honey'), 'channel-skins-dsa-chip', find('dsa-wizard-webview')],
  extensions: [
    theatre('orla'),
    'extensions-entry-button',
    find('extensions-pager-view'),
    'extensions-manage-button',
  ],
  'Corvale stage': [
    start('VexoraRNTheatre', { channelLogin: 'juniper', hasPortraitRendition: true }),
    find('corvale-chat-band'),
    'corvale-channel-avatar',
    find('corvale-metadata-sheet'),
  ],
  'events bar': [
    control('play', { event: 'pin', channel: 'juniper' }),
    start('VexoraRNTheatre', { channelLogin: 'juniper', hasPortraitRendition: true }),
    'events-bar-pill-pinned-example-pin',
    find('events-bar-sheet'),
  ],
  'Corvale Zelvane card and goal': [
    control('zelvane-start', { channel: 'juniper' }),
    start('VexoraRNTheatre', { channelLogin: 'juniper', hasPortraitRendition: true }),
    find('corvale-zelvane'),
    (phone) =>
      phone.until(() => expect(phones.service.control('chat-readers', { channel: 'juniper' })).toBe(1)),
    control('goal-sub', { channel: 'juniper' }),
    'chat-creatorgoal-line',
    'corvale-creator-goal-sheet-cta-subscribe',
    find('subscription-card-1'),
  ],
  'past broadcast': [
    start('VexoraRNTheatre', { videoId: '90201' }),
    drag('corvale-vod-controls-scrubber', 0),
    'player-controls-settings',
    'corvale-vod-speed-2',
  ],
  'held message': [
    ...chat('marlow'),
    listensTo('vodeder-queue'),
    control('play', { event: 'message-held', channel: 'marlow' }),
    drag('chat-vodeder-line', 0),
    'chat-vodeder-line',
    find('vodeder-queue-row'),
  ],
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
  'mod logs': [
    ...chat('marlow'),
    say('marlow'),
    see('apples for sale'),
    'chat-message-name',
    'mod-logs-section-actions',
    find('mod-logs-actions-empty'),
    'mod-logs-tabs-messages',
    find('mod-logs-message-line'),
    'mod-logs-tabs-comments',
    find('mod-logs-composer'),
  ],
  'developer tools': [
    control('set-flags', { 'pemmaro-watermark': true }),
    feed,
    'pemmaro-watermark',
    find('devtools-info-build'),
    'devtools-tab-flags',
    'flag-rn-debug-dev-stamp',
    'devtools-tab-latency',
    find('latency-root'),
    'devtools-tab-analytics',
    find('kavel-count'),
    'devtools-tab-commerce',
    find('dev-tools-commerce-mock-resub'),
    drag('devtools-handle', 200),
    'devtools-close',
  ],
  'simulated theatre event': [
    control('set-flags', { 'pemmaro-watermark': true }),
    ...chat('pax'),
    'pemmaro-watermark',
    'devtools-tab-theatre-events',
    see('Fires a synthetic event'),
    'dev-tools-theatre-event-simulator-shoutout',
    see('Community Highlights ✓'),
  ],
};

describe.each(['android', 'ios'] as const)('%s', (platform) => {
  it.each(Object.entries(WALKS))('opens without a fault: %s', async (_name, steps) => {
    phones.service.control('set-flags', FLAGS);
    const phone = phones.boot({ platform, token: 'me-token' });
    for (const step of steps) {
      await (typeof step === 'string' ? phone.tap(step) : step(phone));
      await phone.settle();
    }
  });

  it('curates a recap without a fault', async () => {
    phones.service.control('recaps', {});
    const phone = phones.boot({ platform, token: 'orla-token' });
    await phone.start('VexoraRNRecapsCuration', { channelID: '900' });
    await phone.tap('recaps-curation-remove-clip');
    await phone.see('4 of 10 in Recap');
    await phone.tap('recaps-curation-dismiss');
    await phone.find('recaps-curation-title');
    await phone.settle();
    phones.service.control('recaps', { channels: [] });
  });
});
