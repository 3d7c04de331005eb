import type { Domain } from '../../part';
import type { WorldUser } from '../../world';
import { postedRecapOf, type Recap } from '../recaps';
import { endorsedBy, streamerShelfOf, teamOf, trailerOf, videoShelvesOf } from './home';
import { panelPicture, panelsOf } from './panels';

interface RecapsFilter {
  channelIDs?: string[];
  gameIDs?: string[];
}

export const profileTabs: Domain = {
  title: 'Profile tabs',
  resolvers: {
    Query: {
      recaps: (_source, { filter }: { filter?: RecapsFilter }, { world }) =>
        world
          .channels()
          .filter(({ id }) => filter?.channelIDs?.includes(id) ?? true)
          .flatMap((channel) => postedRecapOf(world, channel) ?? [])
          .filter(
            ({ clips }) => !filter?.gameIDs || clips.some(({ game }) => filter.gameIDs?.includes(game.id)),
          ),
      creatorMessagesAvailable: (_source, _args, { viewer }) =>
        viewer && { isEligibleCreator: Boolean(viewer.broadcastSettings) },
    },
    User: {
      panels: (channel, _args, { service }) => panelsOf(channel, service.origin()),
      primaryTeam: teamOf,
      endorsedChannels: (channel, _args, { world }) =>
        endorsedBy(world, channel).map((owner) => ({ ...owner, owner })),
      videoShelves: (channel, _args, { world }) => videoShelvesOf(world, channel),
      curatedClips: (channel: WorldUser, _args, { world }) =>
        [...world.clips.values()]
          .filter(({ broadcaster }) => broadcaster === channel)
          .sort((a, b) => b.viewCount - a.viewCount),
    },
    Channel: { trailer: ({ owner }, _args, { world }) => ({ video: trailerOf(world, owner) }) },
    ChannelHomeShelves: { streamerShelf: ({ owner }, _args, { world }) => streamerShelfOf(world, owner) },
    SubscriptionProduct: { emoteGroups: ({ id, emotes }) => [{ id: `product-${id}`, emotes }] },
    Recap: { viewCount: ({ clips }: Recap) => Math.max(0, ...clips.map(({ viewCount }) => viewCount)) },
  },
  pictures: { panel: panelPicture },
  flags: { 'shouts-phase1d-rollout': true },
  thingsToTry: [
    {
      title: 'A profile’s Home, About and Schedule',
      hint: 'The preview stops when half of it has scrolled away. In Schedule, a stream can remind you.',
      path: '/channel/orla',
    },
    {
      title: 'Save a streak from a profile',
      hint: 'Home offers the clips of the broadcast that you missed.',
      path: '/channel/sable',
    },
    {
      title: 'Your own profile’s Home',
      hint: 'Open the Profile tab. Below the broadcasts: a recap prompt, the messaging card and your drops.',
      as: 'orla',
      before: [
        ['recaps', { channels: ['juniper', 'sable', 'pax', 'marlow'] }],
        ['drops-watch', { channel: 'orla', user: 'orla', minutes: 20 }],
      ],
    },
  ],
};
