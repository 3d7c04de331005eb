import { useQuery } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { isPredictionOpen } from '#app/pubsub';
import { usePointsEvents } from '../../channel-points';
import { isCanceledStatus, predictionTypeDetail } from '../model';
import { USER_PREDICTION_EVENT_RESTRICTION_QUERY } from './operations';
import type { PredictionCheckoutSheetProps } from './types';

/** The viewer's restriction for a prediction, requested at each showing. Null: none. Undefined: not known yet. */
export function useRestriction(eventID: string, visible: boolean): string | null | undefined {
  const { data, previousData } = useQuery(USER_PREDICTION_EVENT_RESTRICTION_QUERY, {
    variables: { eventID },
    fetchPolicy: 'network-only',
    skip: !visible,
  });
  // The last response stays in use while the sheet slides out.
  const answer = data ?? (visible ? undefined : previousData);
  return answer && (answer.predictionEvent?.self?.restriction ?? null);
}

/** Reports each showing once, as soon as restriction, balance and privilege are known. */
export function useCheckoutImpression(
  { visible, payload, balance, balanceReady, isBroadcaster, isModerator }: PredictionCheckoutSheetProps,
  restriction: string | null | undefined,
  viewId: string,
): void {
  const { trackSelect } = usePointsEvents(viewId);
  const reportedViewId = useRef<string>(null);
  useEffect(() => {
    if (!visible || !balanceReady || restriction === undefined || reportedViewId.current === viewId) return;
    reportedViewId.current = viewId;
    const { status } = payload;
    trackSelect({
      channel_id: payload.channelID ?? '',
      reward_id: payload.predictionID,
      reward_type: 'prediction',
      reward_type_detail: isCanceledStatus(status) ? 'canceled' : predictionTypeDetail(status),
      is_available: isPredictionOpen(status),
      is_eligible: balance >= 1 && !isBroadcaster && !isModerator && !restriction,
      is_channel_moderator: isModerator,
      is_prediction_region_locked: restriction === 'REGION_LOCKED',
      is_prediction_category_region_locked: restriction === 'CATEGORY_REGION_LOCKED',
      user_points_balance: balance,
    });
  });
}
