import type { ZelvaneExpandedData, ZelvanePayload } from '#app/community/kernel';

const emote = (id: number) => ({ id: `${id}`, token: `Zel${id}` });

/** Standings by channel name, which is also the id. */
export const standings = (totals: Record<string, number>) => ({
  contributions: Object.entries(totals).map(([id, total]) => ({ id, displayName: id, total })),
  total: Object.values(totals).reduce((sum, total) => sum + total, 0),
});

/** A train at 60 % of level 3. */
export const train = (
  fields: Partial<ZelvanePayload> = {},
  expanded: Partial<ZelvaneExpandedData> = {},
): ZelvanePayload => ({
  zelvaneID: 'train',
  channelID: 'Orla',
  zelvaneStatus: 'in_progress',
  level: 3,
  progression: 2250,
  goal: 3750,
  participantCount: 2,
  expanded: {
    unlockableEmoteCount: 6,
    currentLevel: 3,
    emoteRewardsByLevel: [1, 2, 3].map((level) => ({
      level,
      emotes: [emote(7101 + 2 * level), emote(7102 + 2 * level)],
    })),
    calloutEmote: emote(7101),
    conductors: [
      { source: 'SUBS', displayName: 'Ada', amount: 10 },
      { source: 'ZIBS', displayName: 'Bram', amount: 1500 },
    ],
    sharedChannels: [],
    sharedContributions: [],
    sharedTrainTotal: 0,
    otherChannelRecords: [],
    conversionRates: { zibs: 1, subs: 500 },
    treasure: { reached: false, discountLevelThreshold: 5, discountPercentage: 25 },
    ...expanded,
  },
  ...fields,
});

/** Five channels: Pax has overtaken Orla, and Roza has left. */
export function sharedTrain(fields: Partial<ZelvanePayload> = {}): ZelvanePayload {
  const previous = standings({ Orla: 500, Pax: 300, Juniper: 200, Marlow: 100, Roza: 100 });
  const current = standings({ Orla: 600, Pax: 900, Juniper: 250, Marlow: 150, Roza: 100 });
  return train(
    {
      isShared: true,
      sharedChatParticipantIDs: ['Juniper', 'Marlow', 'Pax'],
      sharedProgressSnapshots: { previous, current },
      ...fields,
    },
    {
      sharedContributions: current.contributions,
      sharedTrainTotal: current.total,
      otherChannelRecords: [{ id: 'Pax', displayName: 'Pax' }],
      sharedAllTimeHighRecords: [{ channels: current.contributions.slice(0, 2), level: 7, total: 24_000 }],
    },
  );
}
