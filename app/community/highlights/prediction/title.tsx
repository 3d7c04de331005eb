import { Fragment, useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  defineMessages,
  formatCompactNumber,
  spacing,
  startSide,
  Title,
  useLayoutSize,
} from '#app/components';
import { useTicks } from '#app/platform';
import { totalPoolPoints } from '#app/pubsub';
import { PointsIcon } from '../../channel-points';
import type { PredictionPayload } from '../../predictions';
import { payoutText, statusMessages } from '../../predictions/views';

const SHUFFLE_MS = 4000;
const TEST_ID = 'highlight-community-prediction-title';

const messages = defineMessages({
  distributed: { id: 'PredictionCard.distributed', defaultMessage: '{points} distributed' },
  // Between the two outcomes of a prediction.
  versus: { id: 'PredictionCard.versus', defaultMessage: 'vs' },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: spacing.s0075 },
});

export function headerBodyText(intl: IntlShape, payload: PredictionPayload, resolved: boolean): string {
  if (!resolved) return payload.title;
  const winner = payload.outcomes.find(({ id }) => id === payload.winningOutcomeID);
  if (!winner?.totalUsers) return intl.formatMessage(statusMessages.nobodyWon);
  const points = formatCompactNumber(intl, totalPoolPoints(payload.outcomes));
  return payoutText(intl, winner, points) ?? intl.formatMessage(messages.distributed, { points });
}

/** The points on each side, scaled down where they would run into the card's button. */
function PointsVsRow({ outcomes, pointsImageURL }: Pick<PredictionPayload, 'outcomes' | 'pointsImageURL'>) {
  const intl = useIntl();
  const room = useLayoutSize();
  const row = useLayoutSize();
  const scale = room.size && row.size ? Math.min(1, room.size.width / row.size.width) : 1;
  const fit = { transform: [{ scale }], transformOrigin: startSide() };
  return (
    <View onLayout={room.onLayout}>
      <View style={[styles.row, fit]} onLayout={row.onLayout} testID={TEST_ID}>
        {outcomes.map(({ id, totalPoints }, index) => (
          <Fragment key={id}>
            {index > 0 && <Title size="title">{intl.formatMessage(messages.versus)}</Title>}
            <PointsIcon
              size={20}
              imageURL={pointsImageURL}
              fillColor="textBase"
              testID={`highlight-community-prediction-vs-points-icon-${index}`}
            />
            <Title size="title">{formatCompactNumber(intl, totalPoints)}</Title>
          </Fragment>
        ))}
      </View>
    </View>
  );
}

interface ShufflingTitleProps {
  payload: PredictionPayload;
  expanded: boolean;
  resolved: boolean;
}

/**
 * The card's title. On a collapsed card with two outcomes it alternates with the points on each side, but a screen reader
 * always finds the title there.
 */
export function ShufflingTitle({ payload, expanded, resolved }: ShufflingTitleProps) {
  const intl = useIntl();
  const shuffles = !expanded && !resolved && payload.outcomes.length === 2;
  const [showsPoints, setShowsPoints] = useState(false);
  useTicks(shuffles ? SHUFFLE_MS : null, () => setShowsPoints((shows) => !shows));
  const text = headerBodyText(intl, payload, resolved);
  return (
    <View accessible role="heading" accessibilityLabel={text}>
      <View aria-hidden>
        {shuffles && showsPoints ? (
          <PointsVsRow outcomes={payload.outcomes} pointsImageURL={payload.pointsImageURL} />
        ) : (
          <Title size="title" ellipsis={!expanded} testID={TEST_ID}>
            {text}
          </Title>
        )}
      </View>
    </View>
  );
}
