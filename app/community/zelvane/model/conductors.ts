import { conductorParticipationTotal } from '#app/pubsub';
import type { ZelvaneConductor, ZelvaneExpandedData, ZelvanePayload } from '../../kernel';
import { CONDUCTOR_SOURCES } from './constants';
import {
  type ConductorRewards,
  type Conductors,
  finiteOrZero,
  type Maybe,
  present,
  recordsOf,
} from './execution';

const totalOf = ({ participation }: Conductors[number]) =>
  recordsOf(participation).reduce((sum, { quantity }) => sum + finiteOrZero(quantity), 0);

export function contributorSummaryFromConductors(
  conductors: Maybe<Conductors>,
): Pick<ZelvanePayload, 'topContributorDisplayName' | 'participantCount'> {
  const ranked = recordsOf(conductors).sort(
    (a, b) => totalOf(b) - totalOf(a) || Number(b.source === 'SUBS') - Number(a.source === 'SUBS'),
  );
  const top = ranked.find(({ user }) => user?.displayName);
  return {
    ...present({ topContributorDisplayName: top?.user?.displayName }),
    participantCount: new Set(ranked.map(({ source }) => source)).size,
  };
}

export const conductorSummaries = (conductors: Maybe<Conductors>): ZelvaneConductor[] =>
  CONDUCTOR_SOURCES.flatMap((source) => {
    const conductor = recordsOf(conductors).find(
      (entry) => entry.source === source && entry.user?.displayName,
    );
    const displayName = conductor?.user?.displayName;
    if (!displayName) return [];
    return { source, displayName, amount: conductorParticipationTotal(conductor.participation, source) ?? 0 };
  });

export function conductorBadgeImages(
  entries: Maybe<ConductorRewards>,
): ZelvaneExpandedData['conductorBadges'] {
  const images = CONDUCTOR_SOURCES.flatMap((source) => {
    const current = recordsOf(entries).find((entry) => entry.source === source && entry.type === 'CURRENT');
    const reward = recordsOf(current?.rewards).find(({ type, badge }) => type === 'BADGE' && badge?.imageURL);
    return reward ? [[source, reward.badge?.imageURL]] : [];
  });
  return images.length > 0 ? Object.fromEntries(images) : undefined;
}
