import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ContentMetadataTag, IconNotificationInfo } from '#app/components';
import { STATUS_PILL_SCRIM } from '../../model';
import { messages } from './messages';

const INSET = 12;

interface FeedAdPillProps {
  onPress?(): void;
  /** How much of the card's top is covered. */
  topInset?: number;
  testID: string;
}

/** Marks a card as an ad, in its top corner. */
export function FeedAdPill({ onPress, topInset = 0, testID }: FeedAdPillProps) {
  return (
    <View style={[styles.corner, { top: topInset + INSET }]}>
      <ContentMetadataTag
        rounded
        overlay
        background={STATUS_PILL_SCRIM}
        icon={{ component: IconNotificationInfo }}
        onPress={onPress}
        testID={testID}
      >
        {useIntl().formatMessage(messages.ad)}
      </ContentMetadataTag>
    </View>
  );
}

const styles = StyleSheet.create({ corner: { position: 'absolute', start: INSET } });
