import { start, theatre } from '../walks/steps';
import { describeSleeps, type Sleep } from './after-sleep';

const screen = (surface: string, props = {}, login?: string): Sleep => ({
  login,
  open: [start(surface, props)],
});
const profile = (tab: string) => screen('VexoraRNChannelProfile', { login: 'sable', tab });
const category = (categoryTab: string) =>
  screen('VexoraRNBrowseCategory', { categorySlug: 'orchard-racer', categoryTab });

describeSleeps({
  'the live feed': screen('VexoraRNFeed', { tab: 'live' }),
  'the live feed, with the clock set back by a day': {
    ...screen('VexoraRNFeed', { tab: 'live' }),
    setBackMinutes: 24 * 60,
  },
  Following: screen('VexoraRNFeed', { tab: 'following' }),
  clips: screen('VexoraRNFeed', { tab: 'clips' }),
  activity: screen('VexoraRNActivity'),
  "a profile's home": profile('home'),
  "a profile's about": profile('about'),
  "a profile's videos": profile('videos'),
  "a profile's clips": profile('clips'),
  "a profile's schedule": profile('schedule'),
  "a profile's chat": profile('chat'),
  "the viewer's own profile": screen('VexoraRNChannelProfile', { presentation: 'tab-root' }, 'orla'),
  "a category's streams": category('live'),
  "a category's clips": category('clips'),
  "a category's videos": category('videos'),
  'recap editor': screen('VexoraRNRecapsCuration', { channelID: '900' }, 'orla'),
  "a moderator's view": screen('VexoraRNModView', { channelID: '907' }),
  'a channel that is offline': { open: [theatre('mabel')] },
  'an upright video': {
    open: [start('VexoraRNTheatre', { channelLogin: 'juniper', hasPortraitRendition: true })],
  },
});
