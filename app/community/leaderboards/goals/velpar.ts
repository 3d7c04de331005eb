import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { useFactRead, useViewerId } from '#app/platform';
import { mysteryGiftPurchase, usePubsubTopic } from '#app/pubsub';
import { channelQueryOptions, progressFraction } from './progress';

export const VELPAR_PUBLIC_QUERY = graphql(`
  query VelparPublic($channelID: ID!) {
    velparStatus(channelID: $channelID) {
      velparProgram {
        l1Threshold
        l2Threshold
        canShowWidget
        widgetSetting
        subPoints { year month count updatedAt }
      }
    }
  }
`);

const DEFAULT_THRESHOLDS = { level1: 100, level2: 300 };

/** A channel's subscription points this month, towards a level of the Velpar programme. */
export interface VelparGoal {
  widgetLevel: 'level1' | 'level2';
  currentPoints: number;
  pointsThreshold: number;
  /** The month that the points were earned in, from 1 to 12. */
  currentMonth: number | null;
  progressFraction: number;
}

export function velparGoalFromQuery(
  answer: DocumentType<typeof VELPAR_PUBLIC_QUERY> | undefined,
): VelparGoal | null {
  const program = answer?.velparStatus?.velparProgram;
  if (!program?.canShowWidget) return null;
  const isLevel2 = program.widgetSetting === 'LEVEL_2';
  if (!isLevel2 && program.widgetSetting !== 'LEVEL_1') return null;
  const widgetLevel = isLevel2 ? 'level2' : 'level1';
  const threshold = isLevel2 ? program.l2Threshold : program.l1Threshold;
  const pointsThreshold = threshold > 0 ? threshold : DEFAULT_THRESHOLDS[widgetLevel];
  const points = program.subPoints?.find(Boolean);
  const currentPoints = points?.count ?? 0;
  return {
    widgetLevel,
    currentPoints,
    pointsThreshold,
    currentMonth: points?.month ?? null,
    progressFraction: progressFraction(currentPoints, pointsThreshold),
  };
}

/** No topic tells the points. So they are read again after each gift to the community: at once if it is the viewer's own. */
export function useVelparGoal(channelId: string | undefined, enabled: boolean) {
  const options = channelQueryOptions(channelId, enabled);
  const { data, loading, error, refetch } = useQuery(VELPAR_PUBLIC_QUERY, options);
  const velparGoal = useMemo(() => velparGoalFromQuery(data), [data]);
  const viewerId = useViewerId();
  const read = useFactRead(refetch);
  usePubsubTopic(mysteryGiftPurchase(velparGoal && channelId), ({ user_id: gifterId }) => {
    read.overtake();
    read.startSoon(gifterId === viewerId ? 0 : undefined);
  });
  return { velparGoal, loading, error: Boolean(error) };
}
