import { usePlatformOrNull } from '#app/platform';
import {
  BOOST_PROMOTIONS_VIEWER_FLAG,
  type CommunityBoostEvent,
  CommunityBoostService,
  lofterExperimentEnabled,
} from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  lasting,
  pushHighlight,
  removeHighlight,
  setDuration,
  useHighlightDispatch,
} from '../store';

const FINISHED_SECONDS = 15;

const communityBoostHighlightID = (orderID: string) => `community-boost-${orderID}`;

/** Shows a boost's card. The milestone is its stage, so a dismissed card returns at the next one. */
function pushCommunityBoostHighlight(payload: CommunityBoostEvent, viewId: string) {
  const { milestone, orderID } = payload;
  const event = {
    type: CommunityHighlightEventType.CommunityBoost,
    payload,
    typeDetails: milestone,
    stage: milestone,
  };
  return pushHighlight(event, communityBoostHighlightID(orderID), viewId);
}

const removeCommunityBoostHighlight = (orderID: string) =>
  removeHighlight(communityBoostHighlightID(orderID));

export function CommunityBoostHighlightService({ channelId, isLive }: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  const flags = usePlatformOrNull()?.flags;
  const isOn = () =>
    isLive &&
    !!flags?.getBoolean(BOOST_PROMOTIONS_VIEWER_FLAG, false) &&
    !lofterExperimentEnabled(channelId, flags);

  function onBoostProgress(boost: CommunityBoostEvent) {
    if (!isOn()) return;
    dispatch(pushCommunityBoostHighlight(boost, nextViewId('community-boost-view')));
    if (boost.milestone !== '100_percent') return;
    const { startedAt, expiresAt } = lasting(FINISHED_SECONDS);
    dispatch(setDuration(communityBoostHighlightID(boost.orderID), startedAt, expiresAt));
  }

  return (
    <CommunityBoostService
      channelId={channelId}
      onBoostProgress={onBoostProgress}
      onBoostCancelled={(orderID) => isOn() && dispatch(removeCommunityBoostHighlight(orderID))}
    />
  );
}
