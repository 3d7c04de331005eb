import { type CalloutEvent, creatorAnniversariesCalloutID, type NewCallout } from '#app/callouts';
import { getUniqueID } from '#app/platform';
import { VIEWER_MILESTONES_SHARE_STREAK_NOTIFICATION } from '#app/screens/theatre/callouts/bridge';
import { debugId } from '../fixtures';

const OPEN = { text: 'Open', navigation: 'dismiss' } as const;
const NEXT = { text: 'Next', navigation: 'next' } as const;
const NOT_NOW = { text: 'Not now', navigation: 'dismiss' } as const;

const CHAT_PROMPTS = {
  'top-two': {
    durationSeconds: 45,
    pages: [
      {
        heading: 'You unlocked 3 chests',
        subheading: 'Sub, gift, or watch to earn more.',
        bannerPosition: 'top',
        bannerColor: '#772CE8',
        art: 'armored-knight',
        primaryAction: OPEN,
        secondaryAction: NOT_NOW,
      },
    ],
  },
  'top-one': {
    pages: [
      {
        heading: 'Your chest is ready',
        subheading: 'Open it before the stream ends.',
        bannerPosition: 'top',
        bannerColor: '#772CE8',
        art: 'armored-knight',
        primaryAction: OPEN,
      },
    ],
  },
  side: {
    pages: [
      {
        heading: 'You unlocked a chest',
        subheading: 'Tap to open.',
        bannerPosition: 'side',
        bannerColor: '#1F69FF',
        art: 'armored-knight',
        primaryAction: OPEN,
      },
    ],
  },
  paged: {
    durationSeconds: 45,
    pages: [
      {
        heading: 'The zelvane is leaving',
        subheading: 'Three chests are on board.',
        bannerPosition: 'top',
        bannerColor: '#1F69FF',
        art: 'armored-knight',
        primaryAction: NEXT,
        secondaryAction: NOT_NOW,
      },
      {
        heading: 'Open one to see inside',
        subheading: 'Sub, gift, or watch to earn more.',
        bannerPosition: 'side',
        bannerColor: '#00A3A3',
        art: 'armored-knight',
        primaryAction: NEXT,
      },
      {
        heading: 'That is everything',
        bannerPosition: 'top',
        bannerColor: '#772CE8',
        art: 'halt',
        primaryAction: { text: 'Done', navigation: 'dismiss' },
      },
    ],
  },
} satisfies Record<string, Omit<CalloutEvent<'chat-prompt'>, 'type' | 'id'>>;

export function buildChatPromptCallout(variant: keyof typeof CHAT_PROMPTS): NewCallout {
  const id = `chat-prompt-${getUniqueID()}`;
  return { key: id, event: { type: 'chat-prompt', id, ...CHAT_PROMPTS[variant] } };
}

export function buildDropEarnedCallout(): NewCallout {
  const id = debugId('drop-earned');
  return {
    key: `drop-earned-${id}`,
    event: {
      type: 'drop-earned',
      id,
      criteria: 'watch',
      brandName: 'Debug Drops',
      rewards: [{ id, name: 'Debug Reward', imageURL: '', distributionType: 'DIRECT_ENTITLEMENT' }],
      isCreator: false,
      hasBothTypes: false,
      needsAccountLink: false,
      allNeedAccountLink: false,
    },
  };
}

export function buildWatchStreakReachedCallout(): NewCallout {
  const id = debugId('watch-streak-reached');
  const milestone = { milestone_id: `${id}-milestone`, threshold: '5', copoBonus: '350' };
  return {
    key: id,
    event: {
      type: 'generic',
      id,
      body: 'You reached a 5-stream watch streak!',
      serverType: VIEWER_MILESTONES_SHARE_STREAK_NOTIFICATION,
      renderStyle: 'one-button',
      actions: [
        {
          id: `${id}-share`,
          label: 'Share',
          modalId: 'VIEWER_MILESTONES_CONSENT',
          postActionContent: JSON.stringify(milestone),
        },
      ],
    },
  };
}

export function buildCreatorAnniversariesCallout(celebrationType: string): NewCallout {
  const id = debugId('creatorversary');
  return {
    key: creatorAnniversariesCalloutID(id),
    event: { type: 'creator-anniversaries', id, celebrationType },
  };
}
