import type { Domain } from '../../part';
import type { WorldUser } from '../../world';
import { campaignsIn } from './campaigns';

export { type BadgeCampaign, badgeCampaignsOf, startBadgeCampaign } from './campaigns';

const LANTERN = `<rect width="72" height="72" rx="14" fill="#27305e"/>
<path d="M28 18a8 8 0 0 1 16 0" fill="none" stroke="#ffd77a" stroke-width="3"/>
<path d="M24 18h24l4 8H20ZM20 54h32v7H20Z" fill="#e0a030"/><path d="M23 26h26v28H23Z" fill="#fff1bf"/>
<path d="M36 30q9 10 6 16a6.5 6.5 0 0 1-12 0q-3-6 6-16Z" fill="#ff7a2e"/>`;

export const drops: Domain = {
  title: 'Drops',
  resolvers: {
    Query: {
      channelDropCampaigns: (_source, { channelID }, request) =>
        campaignsIn(request.world.users.get(channelID), request),
    },
    Channel: {
      viewerDropCampaigns: ({ owner }: { owner: WorldUser }, _args, request) => campaignsIn(owner, request),
    },
  },
  pictures: { 'creator-badge': () => ({ width: 72, height: 72, body: LANTERN }) },
};
