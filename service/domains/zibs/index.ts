import type { Domain } from '../../part';
import type { WorldUser } from '../../world';
import { artPages } from './art';
import { productsFor } from './sales';
import { websitePages } from './website';

export { zibsSeller } from './sales';

/** The bundles of Zibs, and their sale in the store and on the website. `cheering` spends them. */
export const zibs: Domain = {
  title: 'Buying Zibs',
  resolvers: {
    User: {
      zibsBalance: (user: WorldUser) => user.zibsBalance ?? 0,
      zibsProducts: (_user, { platform }) => productsFor(platform),
    },
  },
  pages: { ...websitePages, ...artPages },
  thingsToTry: [
    {
      title: 'Buy Zibs',
      hint: 'The Zibs button beside the field, then Get Zibs. Or type "Cheer5000" and buy what is missing.',
      channel: 'orla',
    },
  ],
};
