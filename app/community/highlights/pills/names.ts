/*
 * Turns a highlight into the text and icon of its pill. Kinds with a fixed name take it from
 * `PILLS`, while polls and trains build theirs from the payload. A null name means that the
 * highlight gets no pill, and `getCurrentMiniEventsPill` then moves on to the next one.
 */
import type { IntlShape, MessageDescriptor } from 'react-intl';
import {
  defineMessages,
  type IconComponent,
  IconCreatorCamp,
  IconCrystalBall,
  IconDrops,
  IconGift,
  IconMegaphone,
  IconPin,
  IconPoll,
  IconRaid,
  IconSharedChatFilled,
  IconWispel,
  IconZelvane,
} from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { type HighlightItem, CommunityHighlightEventType as Type } from '../store';

const messages = defineMessages({
  raid: { id: 'MiniEventsPill.raid', defaultMessage: 'New Raid' },
  gift: { id: 'MiniEventsPill.gift', defaultMessage: 'Community Gift' },
  prediction: { id: 'MiniEventsPill.prediction', defaultMessage: 'Prediction' },
  goal: { id: 'MiniEventsPill.goal', defaultMessage: 'Creator Goal' },
  drops: { id: 'MiniEventsPill.drops', defaultMessage: 'Drops Available' },
  pinned: { id: 'MiniEventsPill.pinned', defaultMessage: 'Pinned Chat' },
  requests: { id: 'MiniEventsPill.requests', defaultMessage: 'Requests Open' },
  sharedChat: { id: 'MiniEventsPill.sharedChat', defaultMessage: 'Shared Chat started' },
  shoutout: { id: 'MiniEventsPill.shoutout', defaultMessage: 'New Shoutout' },
  poll: { id: 'MiniEventsPill.poll', defaultMessage: 'New Poll' },
  pollEnded: { id: 'MiniEventsPill.pollEnded', defaultMessage: 'Poll Ended' },
  pollResults: { id: 'MiniEventsPill.pollResults', defaultMessage: 'Results: {choice} ({percent})' },
  approaching: { id: 'MiniEventsPill.approaching', defaultMessage: 'Zelvane approaching!' },
  recordReached: { id: 'MiniEventsPill.recordReached', defaultMessage: 'All-time high reached!' },
  levelReached: { id: 'MiniEventsPill.levelReached', defaultMessage: 'Level {level} reached!' },
  recordApproaching: { id: 'MiniEventsPill.recordApproaching', defaultMessage: 'Approaching all-time high!' },
  zelvane: { id: 'MiniEventsPill.zelvane', defaultMessage: 'New Zelvane' },
  goldenPelko: { id: 'MiniEventsPill.goldenPelko', defaultMessage: 'New Golden Pelko Train' },
  treasure: { id: 'MiniEventsPill.treasure', defaultMessage: 'New Treasure Train' },
  community: { id: 'MiniEventsPill.community', defaultMessage: 'New Community Train' },
  mythic: { id: 'MiniEventsPill.mythic', defaultMessage: 'New Mythic Train' },
  sharedZelvane: { id: 'MiniEventsPill.sharedZelvane', defaultMessage: 'New Shared Zelvane' },
  sharedGoldenPelko: {
    id: 'MiniEventsPill.sharedGoldenPelko',
    defaultMessage: 'New Shared Golden Pelko Train',
  },
  sharedCommunity: { id: 'MiniEventsPill.sharedCommunity', defaultMessage: 'New Shared Community Train' },
  sharedMythic: { id: 'MiniEventsPill.sharedMythic', defaultMessage: 'New Shared Mythic Train' },
});

/**
 * All fields are optional because a highlight without a payload is passed on as an empty object.
 */
interface PollFields {
  status?: string;
  title?: string;
  totalVotes?: number;
  choices?: readonly { title: string; totalVotes: number }[];
}

/**
 * A running poll shows its title, a finished one its leading choice with that choice's share of
 * the votes.
 */
function getPollPillName(
  { status, title, totalVotes = 0, choices = [] }: PollFields,
  intl: IntlShape,
): string {
  // A missing status counts as active, and an empty title falls back to "New Poll".
  if (!status || status === 'ACTIVE') return title || intl.formatMessage(messages.poll);
  // Keeps a zero out of the division below and an empty list out of `reduce`, which throws on one
  // when it has no initial value.
  if (totalVotes <= 0 || choices.length === 0) return intl.formatMessage(messages.pollEnded);
  // The strict comparison keeps the earlier choice on a tie: with 40, 40 and 20 votes, the first
  // one wins.
  const winner = choices.reduce((best, choice) => (choice.totalVotes > best.totalVotes ? choice : best));
  // Rounded to a whole percentage: 1 of 3 votes gives 33.3, then 33. The percent style multiplies
  // by 100 itself, so it is handed 0.33 and prints 33%.
  const share = Math.round((winner.totalVotes * 100) / totalVotes);
  const percent = intl.formatNumber(share / 100, { style: 'percent', maximumFractionDigits: 0 });
  return intl.formatMessage(messages.pollResults, { choice: winner.title, percent });
}

/**
 * Names by `zelvaneType`, for a channel's own train and a shared one. A shared `TREASURE` train
 * goes by the regular shared name.
 */
const TRAINS = new Map([
  ['GOLDEN_PELKO', { own: messages.goldenPelko, shared: messages.sharedGoldenPelko }],
  ['TREASURE', { own: messages.treasure, shared: messages.sharedZelvane }],
  ['COMMUNITY', { own: messages.community, shared: messages.sharedCommunity }],
  ['MYTHIC', { own: messages.mythic, shared: messages.sharedMythic }],
]);
/**
 * Used for a type that is missing or not in the map.
 */
const REGULAR_TRAIN = { own: messages.zelvane, shared: messages.sharedZelvane };

/**
 * The order of the checks is the priority of the news. A train at `level_up` with level 3 that
 * also approaches its record reads "Level 3 reached!", but once the record is reached, that
 * message wins. The title and the type's name come last, when there is no such news.
 */
export function getZelvanePillName(train: Partial<ZelvanePayload>, { formatMessage }: IntlShape): string {
  const { zelvaneStatus, allTimeHighState, level } = train;
  if (zelvaneStatus === 'approaching') return formatMessage(messages.approaching);
  if (allTimeHighState === 'REACHED') return formatMessage(messages.recordReached);
  // A level of 0 or none skips this message and falls through to the checks below.
  if (zelvaneStatus === 'level_up' && level) return formatMessage(messages.levelReached, { level });
  if (allTimeHighState === 'APPROACHING') return formatMessage(messages.recordApproaching);
  if (train.title) return train.title;
  const names = TRAINS.get(train.zelvaneType ?? '') ?? REGULAR_TRAIN;
  return formatMessage(train.isShared ? names.shared : names.own);
}

/** The kinds that get a pill. Polls and trains are named after their payload. */
const PILLS: Partial<Record<Type, { Icon: IconComponent; name?: MessageDescriptor }>> = {
  [Type.Raid]: { Icon: IconRaid, name: messages.raid },
  [Type.ChannelPoll]: { Icon: IconPoll },
  [Type.Zelvane]: { Icon: IconZelvane },
  [Type.MysterySubGift]: { Icon: IconGift, name: messages.gift },
  [Type.CommunityGift]: { Icon: IconGift, name: messages.gift },
  [Type.CommunityPrediction]: { Icon: IconCrystalBall, name: messages.prediction },
  [Type.CreatorGoal]: { Icon: IconCreatorCamp, name: messages.goal },
  [Type.DropAvailable]: { Icon: IconDrops, name: messages.drops },
  [Type.PinnedChat]: { Icon: IconPin, name: messages.pinned },
  [Type.RequestToJoinQueueOpen]: { Icon: IconWispel, name: messages.requests },
  [Type.SharedChat]: { Icon: IconSharedChatFilled, name: messages.sharedChat },
  [Type.Shoutout]: { Icon: IconMegaphone, name: messages.shoutout },
};

/**
 * Null for a kind without an entry, which lets the pill be drawn without a chip.
 */
export const getMiniEventsPillIcon = (type: Type): IconComponent | null => PILLS[type]?.Icon ?? null;

/** The text of a highlight's pill; null for a kind that gets none. */
export function getMiniEventsPillName({ event }: HighlightItem, intl: IntlShape): string | null {
  // Polls and trains must be handled before the table lookup: their entries hold no name, so the
  // lookup would give null and hide their pills.
  if (event.type === Type.ChannelPoll) return getPollPillName(event.payload ?? {}, intl);
  if (event.type === Type.Zelvane) return getZelvanePillName(event.payload ?? {}, intl);
  const name = PILLS[event.type]?.name;
  return name ? intl.formatMessage(name) : null;
}
