/*
 * Answers the side navigation query with the channels that the viewer follows, and offers several
 * layouts of that section to try, each as a value of one flag.
 */
import type { Domain, ThingToTry } from '../../part';

const ARM_FLAG = 'pemmo-big-six';
const FOLLOWED_SECTION = 'provider-side-nav-followed-channels-1';

const tryArm = (title: string, arm: string): ThingToTry => ({
  title: `Followed channels ${title}`,
  as: 'me',
  flags: { [ARM_FLAG]: arm },
});

export const sideNav: Domain = {
  title: 'Followed channels',
  resolvers: {
    Query: {
      sideNav(_source, _args, { world, viewer }) {
        const ids = [...(world.follows.get(viewer?.id ?? '')?.keys() ?? [])];
        const edges = ids.flatMap((id) => {
          const channel = world.users.get(id);
          // A live channel is represented by its stream and another by its user; ids without a
          // user are left out.
          return channel ? { node: channel.stream ?? channel } : [];
        });
        return { sections: { edges: [{ node: { id: FOLLOWED_SECTION, content: { edges } } }] } };
      },
    },
  },
  flags: { [ARM_FLAG]: 'treatment' },
  thingsToTry: [
    tryArm('in a grid', 'treatment'),
    tryArm('with avatars', 'treatment_avatar'),
    tryArm('in a row', 'bigsix_horizontal'),
    tryArm('in place of the chips', 'subfeeds_row'),
  ],
};
