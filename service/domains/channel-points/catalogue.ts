/*
 * Holds the fixed numbers and reward definitions of channel points, and builds from them the
 * settings object that a channel starts with. createSettings joins the automatic rewards, two
 * custom rewards that every channel gets and the ones listed under the channel's login, while
 * createReward fills in whatever a definition leaves out. Settings and reward objects are built
 * anew on each call, so callers may change them in place. EARNING and MULTIPLIERS are the
 * exception: every channel's settings point to the same objects.
 */
import type { WorldUser } from '../../world';

/**
 * The order matters: multipliersOf picks the entry at index 0 for a subscriber, so a new first
 * entry would change what subscribers are shown.
 */
export const MULTIPLIERS = [
  { reasonCode: 'SUB_T1', factor: 0.2 },
  { reasonCode: 'SUB_T2', factor: 0.4 },
  { reasonCode: 'SUB_T3', factor: 1 },
] as const;

/**
 * One object shared by the settings of all channels, so a change made through one channel would
 * show in the others. The streak list becomes objects: 300 turns into { points: 300 }.
 */
export const EARNING = {
  passiveWatchPoints: 10,
  claimPoints: 50,
  raidPoints: 250,
  followPoints: 300,
  cheerPoints: 350,
  subscriptionGiftPoints: 500,
  watchStreakPoints: [300, 350, 400, 450].map((points) => ({ points })),
  multipliers: MULTIPLIERS,
};

/**
 * Each entry states just what differs from the defaults in createSettings, which spreads the entry
 * last. CELEBRATION thus replaces the pricing type 'POINTS' with 'ZIBS' and keeps a defaultCost of
 * 0, while SEND_HIGHLIGHTED_MESSAGE keeps 'POINTS' and sets 100.
 */
const AUTOMATIC_REWARDS = [
  { type: 'SEND_HIGHLIGHTED_MESSAGE', picture: 'speech', defaultCost: 100 },
  { type: 'SINGLE_MESSAGE_BYPASS_SUB_MODE', picture: 'key', defaultCost: 200, isHiddenForSubs: true },
  { type: 'RANDOM_SUB_EMOTE_UNLOCK', picture: 'dice', defaultCost: 600, isHiddenForSubs: true },
  { type: 'CHOSEN_SUB_EMOTE_UNLOCK', picture: 'smile', defaultCost: 1200, isHiddenForSubs: true },
  { type: 'CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK', picture: 'wand', defaultCost: 1800 },
  { type: 'SEND_ANIMATED_MESSAGE', picture: 'bolt', pricingType: 'ZIBS', defaultZibsCost: 25 },
  { type: 'SEND_GIGANTIFIED_EMOTE', picture: 'smile', pricingType: 'ZIBS', defaultZibsCost: 40 },
  { type: 'CELEBRATION', picture: 'star', pricingType: 'ZIBS', defaultZibsCost: 75 },
];

/**
 * All three sizes share one address, which suits the SVG files used here because they scale. The
 * path carries no origin; wireImage puts that in front for push messages.
 */
export const imageOf = (url: string) => ({ url, url2x: url, url4x: url });
const rewardImage = (name: string) => imageOf(`/images/reward/${name}.svg`);

/**
 * Mixes a reward's settings with its running state. The object in a channel's settings is changed
 * in place by redemptions and controls, so whoever holds it sees the current stock.
 */
export interface CustomReward {
  id: string;
  title: string;
  prompt: string | null;
  /**
   * In points. It stays 0 for a reward paid for in Zibs, which lets the points check in refusalOf
   * pass for it.
   */
  cost: number;
  pricingType: string;
  zibsCost: number | null;
  backgroundColor: string;
  defaultImage: ReturnType<typeof imageOf>;
  isEnabled: boolean;
  isPaused: boolean;
  /** Whether the reward is out of stock whatever the limits say. */
  isSoldOut: boolean;
  isSubOnly: boolean;
  isUserInputRequired: boolean;
  /** This limit and the two below are off at 0. */
  maxPerStream: number;
  maxPerUserPerStream: number;
  cooldownSeconds: number;
  /**
   * An ISO time. A time in the past counts as no cooldown, so nothing has to clear the field when
   * the wait is over.
   */
  cooldownExpiresAt: string | null;
  /**
   * Counts the redemptions of all viewers together; the count for one viewer is in that viewer's
   * wallet.
   */
  redemptionsRedeemedCurrentStream: number;
}

/**
 * The given fields are spread last, so they win over each default, including the derived pricing
 * type. With zibsCost 100 the type becomes 'ZIBS'; with null, 0 or no zibsCost it becomes
 * 'POINTS'. A key that is present but undefined also overwrites its default, so leave a key out to
 * get the default.
 */
export const createReward = (
  fields: Pick<CustomReward, 'id' | 'title'> & Partial<CustomReward>,
  picture = 'star',
): CustomReward => ({
  prompt: null,
  cost: 0,
  pricingType: fields.zibsCost ? 'ZIBS' : 'POINTS',
  zibsCost: null,
  backgroundColor: '#3A86FF',
  defaultImage: rewardImage(picture),
  isEnabled: true,
  isPaused: false,
  isSoldOut: false,
  isSubOnly: false,
  isUserInputRequired: false,
  maxPerStream: 0,
  maxPerUserPerStream: 0,
  cooldownSeconds: 0,
  cooldownExpiresAt: null,
  redemptionsRedeemedCurrentStream: 0,
  ...fields,
});

/** Custom rewards by the channel's login and the name of their picture. Orla has one of every kind and state. */
const OWN_REWARDS: Record<string, Record<string, Pick<CustomReward, 'title'> & Partial<CustomReward>>> = {
  orla: {
    clock: { title: 'Stretch break', cost: 50, cooldownSeconds: 15, backgroundColor: '#2A9D8F' },
    heart: { title: 'Say hello to me', cost: 80, maxPerUserPerStream: 1, backgroundColor: '#E5487F' },
    question: {
      title: 'Ask me anything',
      prompt: 'One question, answered on stream. Keep it kind.',
      cost: 250,
      isUserInputRequired: true,
      backgroundColor: '#F08A24',
    },
    flag: {
      title: 'First!',
      cost: 300,
      maxPerStream: 1,
      redemptionsRedeemedCurrentStream: 1,
      backgroundColor: '#D64545',
    },
    moon: { title: 'Lights out', cost: 400, isPaused: true, backgroundColor: '#3D348B' },
    letter: { title: 'A signed postcard', cost: 700, isSoldOut: true, backgroundColor: '#8D6E63' },
    crown: { title: 'Choose the next game', cost: 800, isSubOnly: true, backgroundColor: '#C99700' },
    bolt: { title: 'Thunder roll', prompt: 'Shakes the room.', zibsCost: 100, backgroundColor: '#5B3FD1' },
    speech: {
      title: 'Dramatic reading',
      prompt: 'Your line, in my best stage voice.',
      zibsCost: 300,
      isUserInputRequired: true,
      backgroundColor: '#0B7A75',
    },
    star: { title: 'Fireworks', zibsCost: 5000, backgroundColor: '#B5179E' },
  },
  mabel: { flag: { title: 'First!', cost: 10, maxPerStream: 1, backgroundColor: '#D64545' } },
};

/** The settings that a channel starts with. */
export function createSettings({ id, login }: WorldUser) {
  // Ids are derived from the channel's id: for a channel with id 7, an automatic reward gets
  // '7:CELEBRATION' and an own reward gets '7-clock'. The picture's name is the key in
  // OWN_REWARDS, so a channel can have one own reward per picture. 'example-reward' is the same id
  // in every channel, which works because rewards are looked up within one channel's settings.
  const isOrla = login === 'orla';
  return {
    isEnabled: login !== 'plain_jane',
    name: isOrla ? 'Pebbles' : '',
    image: isOrla ? imageOf('/images/points/pebble.svg') : null,
    automaticRewards: AUTOMATIC_REWARDS.map(({ picture, ...automatic }) => ({
      id: `${id}:${automatic.type}`,
      isEnabled: true,
      isInStock: true,
      pricingType: 'POINTS',
      cost: null as number | null,
      defaultCost: 0,
      defaultBackgroundColor: '#6C5CE7',
      defaultImage: rewardImage(picture),
      ...automatic,
    })),
    customRewards: [
      createReward(
        { id: `${id}-water`, title: 'Drink some water', cost: 150, backgroundColor: '#00B4D8' },
        'drop',
      ),
      // The reward that the example push messages name.
      createReward({ id: 'example-reward', title: 'Pick the next song', cost: 500 }, 'note'),
      ...Object.entries(OWN_REWARDS[login] ?? {}).map(([picture, fields]) =>
        createReward({ id: `${id}-${picture}`, ...fields }, picture),
      ),
    ],
    earning: EARNING,
  };
}
