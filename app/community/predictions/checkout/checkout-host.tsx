import { CombinedGraphQLErrors } from '@apollo/client/errors';
import { hasErroredPath } from '#app/graphql';
import { useChannelViewerPrivilege } from '#app/moderation/current-user';
import { noop } from '#app/platform';
import {
  isNewerPrediction,
  type MaybePredictionsAnswer,
  type RecentPrediction,
  toRecentPredictions,
} from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { usePointsDisplay } from '../../channel-points';
import { useSyntheticPrediction } from '../../kernel';
import {
  type PredictionPayload,
  predictionToPayload,
  toViewerPrediction,
  useChannelPredictions,
  withKnownDetails,
} from '../model';
import { PredictionCheckoutSheet } from './checkout-sheet';
import type { PredictionCheckoutHostProps } from './types';

/** The newer of the caller's payload and the cached prediction, so that a caller may pass a snapshot. */
function useLivePayload(
  given: PredictionPayload,
  predictions: readonly PredictionPayload[],
): PredictionPayload {
  const synthetic = useSyntheticPrediction(given.predictionID);
  if (synthetic) return { ...given, ...predictionToPayload(synthetic) };
  const cached = predictions.find(({ predictionID }) => predictionID === given.predictionID);
  return cached && isNewerPrediction(cached, given)
    ? withKnownDetails({ ...given, ...cached }, given)
    : withKnownDetails(given, cached);
}

/**
 * The viewer's stakes in a response of which another part has failed, such as the past predictions. That can last for hours,
 * and mustn't keep a whole channel from predicting.
 */
function stakesBesideFailure(error: unknown): RecentPrediction[] | undefined {
  if (!CombinedGraphQLErrors.is(error) || hasErroredPath(error, ['user', 'channel', 'self']))
    return undefined;
  const own = (error.data as MaybePredictionsAnswer)?.user?.channel?.self;
  return own ? toRecentPredictions(own.recentPredictions) : undefined;
}

function ConnectedCheckout({
  channelLogin,
  ...props
}: PredictionCheckoutHostProps & { channelLogin: string }) {
  const { predictions, hasAnswered, error, loading, refetch, reread } = useChannelPredictions(
    props.payload.channelID,
    { fetchPolicy: 'cache-first' },
  );
  const live = useLivePayload(props.payload, predictions);
  const { viewer } = useChannel();
  // A guest has no stakes, and a tap leads them to the login.
  const stakes = hasAnswered || !viewer.isLoggedIn ? [] : stakesBesideFailure(error);
  const userPrediction = live.userPrediction ?? toViewerPrediction(live.predictionID, stakes ?? []);
  const payload = userPrediction ? { ...live, userPrediction } : live;
  const points = usePointsDisplay(channelLogin);
  const { privilege, settled } = useChannelViewerPrivilege({ channelID: payload.channelID, channelLogin });
  return (
    <PredictionCheckoutSheet
      {...props}
      payload={payload}
      onStaked={reread}
      unreadStake={stakes ? undefined : { isLoading: loading, onRetry: () => void refetch().catch(noop) }}
      balance={points.balance ?? 0}
      balanceReady={points.hasAnswered && settled}
      pointName={points.pointsName}
      pointsImageURL={points.pointsImageURL}
      isBroadcaster={privilege === 'broadcaster'}
      isModerator={privilege === 'moderator'}
    />
  );
}

/**
 * The checkout, fed with the viewer's points and privilege. Keep it mounted between showings: it remembers that a moderator
 * has read the warning.
 */
export function PredictionCheckoutHost(props: PredictionCheckoutHostProps) {
  const { channelLogin, predictionID } = props.payload;
  return channelLogin ? (
    <ConnectedCheckout key={predictionID} {...props} channelLogin={channelLogin} />
  ) : null;
}
