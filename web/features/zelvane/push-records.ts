interface PushConductor {
  id: string;
  user: { id: string; login: string; display_name: string; profile_image_url: string };
  /** Quantities by "source.action". */
  participations: Record<string, number>;
}

export function toZelvaneConductor(source: string, { id, user, participations }: PushConductor) {
  return {
    __typename: 'ZelvaneConductor',
    id,
    source,
    participation: Object.entries(participations).map(([key, quantity]) => {
      const [source, action = null] = key.split('.');
      return { __typename: 'ZelvaneParticipation', source, action, quantity } as const;
    }),
    user: {
      __typename: 'User',
      id: user.id,
      login: user.login,
      displayName: user.display_name,
      profileImageURL: user.profile_image_url,
    },
  } as const;
}

interface PushReward {
  id: string;
  type: string;
  badge_id?: string | null;
  group_id?: string | null;
  image_url?: string | null;
  token?: string | null;
}

/** Converts a pushed reward. Throws for one that is neither a badge nor an emote. */
export function toZelvaneReward({ id, type, badge_id, group_id, image_url, token }: PushReward) {
  if (type === 'BADGE') {
    const badge = {
      __typename: 'Badge',
      id: badge_id ?? id,
      setID: group_id,
      imageURL: image_url ?? '',
    } as const;
    return { __typename: 'ZelvaneBadgeReward', id, type, badge } as const;
  }
  if (type === 'EMOTE') {
    return {
      __typename: 'ZelvaneEmoteReward',
      id,
      type,
      emote: { __typename: 'Emote', id, token: token ?? '' },
    } as const;
  }
  throw new Error('unknown reward type found');
}

/** Converts the seconds left, given by the number of events still needed, to a list with the fewest events first. */
export const toApproachingEventsRemaining = (durations: Record<string, number>) =>
  Object.entries(durations)
    .map(([events, secondsRemaining]) => ({
      __typename: 'ZelvaneApproachingEventsRemaining' as const,
      events: Number.parseInt(events, 10),
      secondsRemaining,
    }))
    .sort((a, b) => a.events - b.events);

export type ZelvaneConductor = ReturnType<typeof toZelvaneConductor>;
export type ZelvaneReward = ReturnType<typeof toZelvaneReward>;
export type ZelvaneApproach = ReturnType<typeof toApproachingEventsRemaining>;

export const normalizeZelvaneState = (state: string | null | undefined) =>
  state === 'APPROACHING' || state === 'REACHED' ? state : 'NONE';
