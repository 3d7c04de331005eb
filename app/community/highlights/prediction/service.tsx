import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { useLatestRef } from '#app/platform';
import { PredictionService } from '#app/pubsub';
import { useFetchSupplementary } from '../../kernel';
import { predictionToPayload, selectPredictions, useChannelPredictions } from '../../predictions';
import type { HighlightServiceProps } from '../registry';
import { useAwaitedAnswer, useHighlightStack } from '../store';
import { createPredictionTracker } from './tracker';

/** Follows the channel's predictions for their card and their entry in the events bar. */
export function CommunityPredictionHighlightService(props: HighlightServiceProps) {
  const { channelId, channelLogin, currentUserID, isLive, bar } = props;
  const stack = useHighlightStack();
  const intl = useLatestRef(useIntl());
  const [tracker] = useState(() => createPredictionTracker({ stack, bar, readIntl: () => intl.current }));
  const skip = !useFetchSupplementary() || !isLive;
  const { predictions, pointsImageURL, loading, error } = useChannelPredictions(channelId, { skip });
  useAwaitedAnswer(loading);
  const channel = useMemo(
    () => ({
      channelID: channelId,
      ...(channelLogin && { channelLogin }),
      ...(pointsImageURL && { pointsImageURL }),
    }),
    [channelId, channelLogin, pointsImageURL],
  );

  useEffect(() => {
    // A prediction cached on an earlier visit may have ended since.
    if (!loading) tracker.seed(predictions.map((prediction) => ({ ...prediction, ...channel })));
  }, [loading, predictions, channel, tracker]);

  if (!channelId) return null;
  return (
    <PredictionService
      channelId={channelId}
      firstResponse={{ loading, error }}
      currentUserID={currentUserID}
      onPredictionUpdate={(record) =>
        tracker.update(
          { ...predictionToPayload(record), ...channel },
          predictions.find(({ predictionID }) => predictionID === record.predictionID),
          !record.created,
        )
      }
      onReread={(answer) =>
        tracker.applyReread(selectPredictions(answer).map((prediction) => ({ ...prediction, ...channel })))
      }
      onViewerPredictionUpdate={tracker.updateViewer}
    />
  );
}
