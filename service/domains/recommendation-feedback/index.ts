/*
 * Lets a viewer mark a channel or a category as not interesting, and take that back. Both
 * mutations work on one map per world, which isNotInterested reads for code that picks what to
 * show. Each accepted change also goes into the service's records under "feedback".
 */
import type { Domain } from '../../part';
import { addRecord } from '../../records';
import { perWorld, type World, type WorldUser } from '../../world';

type ItemType = 'CHANNEL' | 'CATEGORY';

interface Feedback {
  viewerId: string;
  itemType: ItemType;
  itemID: string;
}

/** Feedback by its id. */
const feedbackOf = perWorld(() => new Map<string, Feedback>());

/**
 * Built from the content alone, so the same feedback given twice is stored once, and
 * isNotInterested can look it up without a search. Viewer 1 on channel 7 gives "1:CHANNEL:7"; the
 * type keeps a category 7 apart.
 */
const idOf = ({ viewerId, itemType, itemID }: Feedback) => `${viewerId}:${itemType}:${itemID}`;

/** Whether the viewer has said that they aren't interested in a channel or a category. */
export const isNotInterested = (world: World, viewer: WorldUser | null, itemType: ItemType, itemID: string) =>
  viewer !== null && feedbackOf(world).has(idOf({ viewerId: viewer.id, itemType, itemID }));

export const recommendationFeedback: Domain = {
  title: 'Recommendation feedback',
  resolvers: {
    Mutation: {
      addRecommendationFeedback(_source, { input }, { world, viewer }) {
        if (!viewer) throw new Error('unauthenticated');
        const { itemType, itemID } = input;
        // An item type other than these two gives null, which fails the next check with the same
        // error as an unknown id.
        const items = itemType === 'CHANNEL' ? world.users : itemType === 'CATEGORY' ? world.games : null;
        if (!items?.has(itemID)) throw new Error(`No ${itemType} "${itemID}"`);
        const feedback = { viewerId: viewer.id, itemType, itemID };
        feedbackOf(world).set(idOf(feedback), feedback);
        addRecord(world, 'feedback', input.category, { from: viewer.login, ...input });
        return { recommendationFeedback: { id: idOf(feedback) } };
      },
      deleteRecommendationFeedback(_source, { input }, { world, viewer }) {
        if (!viewer) throw new Error('unauthenticated');
        const { feedbackID } = input;
        // An unknown id gives undefined here, so it gets the same error as feedback that belongs
        // to another viewer.
        if (feedbackOf(world).get(feedbackID)?.viewerId !== viewer.id)
          throw new Error(`No feedback "${feedbackID}"`);
        feedbackOf(world).delete(feedbackID);
        addRecord(world, 'feedback', 'WITHDRAWN', { from: viewer.login, ...input });
        return { feedbackID };
      },
    },
  },
  flags: { 'pemmaro-clip-menu-options': true },
  thingsToTry: [
    { title: 'A card’s menu', hint: 'Tap the three dots: share, not interested with Undo, report, block.' },
    {
      title: 'A card’s debug record, as staff',
      as: 'wren_at_vexora',
      hint: 'Tap the three dots, then copy it.',
    },
  ],
};
