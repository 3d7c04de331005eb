import type { Domain } from '../../part';
import { perWorld, requireUser, type World, type WorldUser } from '../../world';

/** The banners' campaigns. A recurring one stays listed after a dismissal: only the page's own deadline hides it. */
const CAMPAIGNS = [
  { id: 'gift-week', priority: 5, isRecurring: true, metadata: [{ key: 'discount', value: '25%' }] },
  { id: 'nimbo-trial', priority: null, isRecurring: false, metadata: [{ key: 'days', value: '7' }] },
].map((campaign) => ({ ...campaign, pages: ['chat'], displayType: 'top' }));

const dismissalsByViewer = perWorld(() => new Map<string, Set<string>>());

function dismissalsOf(world: World, viewer: WorldUser): Set<string> {
  const dismissals = dismissalsByViewer(world).get(viewer.id) ?? new Set();
  dismissalsByViewer(world).set(viewer.id, dismissals);
  return dismissals;
}

export const moneyBanners: Domain = {
  title: 'Money banners',
  resolvers: {
    Query: {
      userNotificationCampaigns: (_source, _args, { world, viewer }) =>
        viewer
          ? CAMPAIGNS.filter(({ id, isRecurring }) => isRecurring || !dismissalsOf(world, viewer).has(id))
          : [],
    },
    Mutation: {
      dismissUserNotificationCampaign(_source, { input: { userID, campaignID } }, { world, viewer }) {
        if (!viewer || viewer.id !== userID) throw new Error('forbidden');
        if (!CAMPAIGNS.some(({ id }) => id === campaignID)) throw new Error('campaign not found');
        dismissalsOf(world, viewer).add(campaignID);
        return { campaignID };
      },
    },
  },
  controls: {
    'money-banners-reset': {
      about: "Forgets a viewer's dismissals of money banners. The page keeps its own in local storage.",
      example: { viewer: 'me' },
      run: ({ viewer = 'me' }, { world }) => dismissalsOf(world, requireUser(world, viewer)).clear(),
    },
  },
  thingsToTry: [
    {
      title: 'Dismiss a money banner',
      hint: 'Log in as "me", close the banner and reload: the next one has taken its place.',
      path: '/wv/dev-only-page?scene=chat',
    },
  ],
};
