/*
 * Stores safety notices and brings them to the app in two ways: pushed when they come or go, and
 * as GraphQL nodes when the app asks. A user has at most one notice of each type; addNotice keeps
 * that rule, and removeNotice relies on it to find a notice by type alone.
 */
import { onsiteNotifications } from '#app/pubsub/topics';
import type { Resolvers, ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

const DISPLAY_TYPE = 'SAFETY';

export type NoticeType = 'usage_limit' | 'account_restriction';

interface Notice {
  id: string;
  userId: string;
  type: NoticeType;
  texts: { title: string; subtitle: string };
}

const stateOf = perWorld(() => ({ notices: [] as Notice[] }));

/** Counts through all worlds: the app remembers which notices its viewer has closed. */
let lastId = 0;

const noticesOf = (world: World, user: WorldUser) =>
  stateOf(world).notices.filter(({ userId }) => userId === user.id);

/**
 * Each text becomes a block of its own, with an id such as "safety-3-title". The push message in
 * addNotice has another shape for the same texts, so a new field needs a change in both.
 */
const toNode = ({ id, type, texts }: Notice) => ({
  id,
  type,
  isRead: false,
  dataBlocks: Object.entries(texts).map(([label, body]) => ({
    id: `${id}-${label}`,
    label,
    content: { __typename: 'OnsiteNotificationTextBlock', body },
  })),
});

/** Takes a user's notice of that type away, and tells their devices. */
export function removeNotice({ world, publish }: ServiceContext, user: WorldUser, type: NoticeType): void {
  const notice = noticesOf(world, user).find((one) => one.type === type);
  if (!notice) return;
  const state = stateOf(world);
  state.notices = state.notices.filter((other) => other !== notice);
  publish(onsiteNotifications(user.id), {
    type: 'delete',
    data: { notification_id: notice.id, display_type: DISPLAY_TYPE },
  });
}

/** Gives a user a notice, in place of an earlier one of its type, and pushes it. */
export function addNotice(
  { world, publish }: ServiceContext,
  user: WorldUser,
  type: NoticeType,
  texts: Notice['texts'],
) {
  const state = stateOf(world);
  // A new id each time lets a notice show up again for a viewer who closed an earlier one of the
  // same type.
  const notice = { id: `safety-${++lastId}`, userId: user.id, type, texts };
  state.notices = [
    ...state.notices.filter((other) => other.userId !== user.id || other.type !== type),
    notice,
  ];
  const blocks = Object.entries(texts).map(([id, body]) => ({ id, content: { body } }));
  publish(onsiteNotifications(user.id), {
    type: 'create',
    data: {
      notification: { id: notice.id, type, display_type: DISPLAY_TYPE, read: false, data_blocks: blocks },
    },
  });
}

export const resolvers: Resolvers = {
  User: {
    notifications(user: WorldUser, { first, displayType }, { world, viewer }) {
      // Notices are private: anybody but the user gets null. A request for another display type
      // gets an empty list instead.
      if (user.id !== viewer?.id) return null;
      const notices = !displayType || displayType === DISPLAY_TYPE ? noticesOf(world, user) : [];
      // A null for first must become undefined, because slice(0, null) would return nothing, while
      // slice(0, undefined) returns the whole list.
      return { edges: notices.slice(0, first ?? undefined).map((notice) => ({ node: toNode(notice) })) };
    },
  },
  Mutation: {
    deleteNotification(_source, { input }, { service, world, viewer }) {
      if (!viewer) throw new Error('unauthenticated');
      // Searches the viewer's own notices only, so the id of somebody else's notice counts as
      // unknown and changes nothing.
      const notice = noticesOf(world, viewer).find(({ id }) => id === input.id);
      if (!notice) return { notification: null };
      if (notice.type === 'usage_limit')
        throw new Error('A usage limit can only be lifted in the parental controls');
      removeNotice(service, viewer, notice.type);
      return { notification: toNode(notice) };
    },
  },
};
