import { usePlatformOrNull } from '#app/platform';
import {
  BOOST_PROMOTIONS_VIEWER_FLAG,
  type CommunityBoostEvent,
  CommunityBoostService,
  lofterExperimentEnabled,
} from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { CommunityHighlightEventType, type HighlightInput, lasting, useHighlightStack } from '../store';

const FINISHED_SECONDS = 15;

const communityBoostHighlightID = (orderID: string) => `community-boost-${orderID}`;

/** The milestone is the card's stage, so a dismissed card returns at the next one. */
const communityBoostCard = (payload: CommunityBoostEvent, viewUUID: string): HighlightInput => ({
  id: communityBoostHighlightID(payload.orderID),
  viewUUID,
  event: {
    type: CommunityHighlightEventType.CommunityBoost,
    payload,
    typeDetails: payload.milestone,
    stage: payload.milestone,
  },
  ...(payload.milestone === '100_percent' && lasting(FINISHED_SECONDS)),
});

export function CommunityBoostHighlightService({ channelId, isLive }: HighlightServiceProps) {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const flags = usePlatformOrNull()?.flags;
  const isOn = () =>
    isLive &&
    !!flags?.getBoolean(BOOST_PROMOTIONS_VIEWER_FLAG, false) &&
    !lofterExperimentEnabled(channelId, flags);

  function onBoostProgress(boost: CommunityBoostEvent) {
    if (!isOn()) return;
    stack.pushHighlight(communityBoostCard(boost, nextViewId('community-boost-view')));
  }

  return (
    <CommunityBoostService
      channelId={channelId}
      onBoostProgress={onBoostProgress}
      onBoostCancelled={(orderID) => isOn() && stack.removeHighlight(communityBoostHighlightID(orderID))}
    />
  );
}
