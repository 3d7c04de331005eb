import type { WorldUser } from '../../world';

export const MULTIPLIERS = [
  { reasonCode: 'SUB_T1', factor: 0.2 },
  { reasonCode: 'SUB_T2', factor: 0.4 },
  { reasonCode: 'SUB_T3', factor: 1 },
] as const;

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

const AUTOMATIC_REWARDS = [
  { type: 'SEND_HIGHLIGHTED_MESSAGE', defaultCost: 100 },
  { type: 'SINGLE_MESSAGE_BYPASS_SUB_MODE', defaultCost: 200, isHiddenForSubs: true },
  { type: 'RANDOM_SUB_EMOTE_UNLOCK', defaultCost: 600, isHiddenForSubs: true },
  { type: 'CHOSEN_SUB_EMOTE_UNLOCK', defaultCost: 1200, isHiddenForSubs: true },
  { type: 'CHOSEN_MODIFIED_SUB_EMOTE_UNLOCK', defaultCost: 1800 },
  { type: 'SEND_ANIMATED_MESSAGE', pricingType: 'ZIBS', defaultZibsCost: 25 },
  { type: 'SEND_GIGANTIFIED_EMOTE', pricingType: 'ZIBS', defaultZibsCost: 40 },
  { type: 'CELEBRATION', pricingType: 'ZIBS', defaultZibsCost: 75 },
];

/** The settings that a channel starts with. */
export function createSettings({ id, login }: WorldUser) {
  const reward = { isEnabled: true, isInStock: true, pricingType: 'POINTS' };
  const isOrla = login === 'orla';
  const icon = '/images/points/pebble.svg';
  return {
    isEnabled: login !== 'plain_jane',
    name: isOrla ? 'Pebbles' : null,
    image: isOrla ? { url: icon, url2x: icon, url4x: icon } : null,
    automaticRewards: AUTOMATIC_REWARDS.map((automatic) => ({
      ...reward,
      id: `${id}:${automatic.type}`,
      defaultCost: 0,
      defaultBackgroundColor: '#6C5CE7',
      ...automatic,
    })),
    customRewards: [
      { ...reward, id: `${id}-water`, title: 'Drink some water', cost: 150, backgroundColor: '#00B4D8' },
      // The reward that the example push messages name.
      { ...reward, id: 'example-reward', title: 'Pick the next song', cost: 500, backgroundColor: '#3A86FF' },
    ],
    goals: [],
    earning: EARNING,
  };
}
