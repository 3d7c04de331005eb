import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreText,
  CountUpNumber,
  defineMessages,
  formatWholeNumber,
  spacing,
} from '#app/components';
import { PointsIcon } from '../../channel-points';
import { confirmedWinnerID, type PredictionPayload } from '../../predictions';

const COUNT_UP_MS = 200;
const TEST_ID = 'highlight-community-prediction';

const messages = defineMessages({ number: { id: 'PredictionCard.number', defaultMessage: '{number}.' } });

const styles = StyleSheet.create({
  rows: { gap: spacing.s0050 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  badge: { width: 16, height: 16 },
  title: { flex: 1, minWidth: 0 },
});

export function OutcomeRows({ payload }: { payload: PredictionPayload }) {
  const intl = useIntl();
  const winnerId = confirmedWinnerID(payload);
  return (
    <View style={styles.rows}>
      {payload.outcomes.map(({ id, title, badge, totalPoints }, index) => (
        <View key={id} style={styles.row} accessible>
          {badge?.imageURL ? (
            <CoreImage
              src={badge.imageURL}
              alt=""
              style={styles.badge}
              testID={`${TEST_ID}-outcome-badge-${index}`}
            />
          ) : (
            <CoreText color="alt-2" numberOfLines={1}>
              {intl.formatMessage(messages.number, { number: index + 1 })}
            </CoreText>
          )}
          <View style={styles.title}>
            <CoreText bold={id === winnerId} testID={`${TEST_ID}-outcome-${index}`}>
              {id === winnerId ? `${title} ✓` : title}
            </CoreText>
          </View>
          <PointsIcon
            size={12}
            imageURL={payload.pointsImageURL}
            fillColor="textBase"
            testID={`${TEST_ID}-points-icon-${index}`}
          />
          <CountUpNumber
            value={totalPoints}
            formatValue={(value) => formatWholeNumber(intl, value)}
            durationMs={COUNT_UP_MS}
          />
        </View>
      ))}
    </View>
  );
}
