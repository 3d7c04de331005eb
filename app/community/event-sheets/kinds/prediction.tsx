import { useIntl } from 'react-intl';
import { Button, defineMessages, Title } from '#app/components';
import { noop } from '#app/platform';
import { useSyntheticPrediction } from '../../kernel';
import {
  type PredictionPayload,
  predictionToPayload,
  useChannelPredictions,
  useOpenPredictionCheckout,
  usePredictionPhase,
} from '../../predictions';
import { DetailsStatusLine, NotLoaded, PredictionSummary } from '../../predictions/views';
import {
  type EventSheetFragment,
  type EventSheetProps,
  SheetActions,
  SheetCountdownBar,
  SheetRow,
} from '../contract';

const messages = defineMessages({
  // A button: stakes points on an outcome.
  predict: { id: 'PredictionSheet.predict', defaultMessage: 'Predict' },
  details: { id: 'PredictionSheet.details', defaultMessage: 'Details' },
  countdown: { id: 'PredictionSheet.countdown', defaultMessage: 'Prediction time remaining' },
});

interface OutcomesProps {
  payload: PredictionPayload;
  /** Streamers only look on. */
  isBroadcaster: boolean;
  onOpenCheckout(): void;
}

function Outcomes({ payload, isBroadcaster, onOpenCheckout }: OutcomesProps) {
  const { formatMessage } = useIntl();
  const phase = usePredictionPhase(payload);
  const canPredict = phase === 'open' && !isBroadcaster;
  // Two outcomes stand side by side. A list of ten would push the button off the screen.
  const isList = payload.outcomes.length > 2;
  const actions = (
    <SheetActions>
      <Button
        fullWidth
        variant={canPredict ? 'primary' : 'secondary'}
        onPress={onOpenCheckout}
        testID="events-bar-prediction-sheet-open"
      >
        {formatMessage(canPredict ? messages.predict : messages.details)}
      </Button>
    </SheetActions>
  );
  return (
    <>
      <SheetRow>
        <Title size="title">{payload.title}</Title>
        <DetailsStatusLine payload={payload} phase={phase} />
      </SheetRow>
      {isList && actions}
      <PredictionSummary payload={payload} pointsImageURL={payload.pointsImageURL ?? null} />
      {!isList && actions}
    </>
  );
}

function PredictionSheet({ event, session, privilege, closeThen }: EventSheetProps<'prediction'>) {
  const { predictionID } = event.payload;
  const { formatMessage } = useIntl();
  const synthetic = useSyntheticPrediction(predictionID);
  const openCheckout = useOpenPredictionCheckout();
  const { predictions, pointsImageURL, loading, refetch } = useChannelPredictions(session.channelId, {
    skip: Boolean(synthetic),
  });
  const found = synthetic
    ? predictionToPayload(synthetic)
    : predictions.find((each) => each.predictionID === predictionID);
  if (!found) return <NotLoaded isLoading={loading} onRetry={() => void refetch().catch(noop)} />;
  const payload = {
    ...found,
    channelID: session.channelId,
    channelLogin: session.channelLogin,
    pointsImageURL: pointsImageURL ?? undefined,
  };
  return (
    <>
      <Outcomes
        payload={payload}
        isBroadcaster={privilege === 'broadcaster'}
        onOpenCheckout={() => closeThen(() => openCheckout(payload))}
      />
      <SheetCountdownBar
        key={event.stage}
        countdown={event.countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
      />
    </>
  );
}

export const predictionSheetFragment: EventSheetFragment<'prediction'> = { content: PredictionSheet };
