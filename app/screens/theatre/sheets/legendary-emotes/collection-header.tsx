import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreImage, CoreText, defineMessages, ProgressBar, spacing, vexoraPurple } from '#app/components';
import {
  collectionCompletionPercent,
  type LegendaryCollection,
  openChestStillStyle,
  openChestStillURL,
} from '#app/emotes/chests';

const messages = defineMessages({
  progress: { id: 'CollectionHeader.progress', defaultMessage: '{owned}/{total} Emotes' },
  remaining: { id: 'CollectionHeader.remaining', defaultMessage: '{remaining}/{total} emotes remaining' },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.s0200 },
  art: {
    width: 52,
    height: 70,
    borderRadius: 6,
    backgroundColor: vexoraPurple.purple7,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  chest: openChestStillStyle(36),
  texts: { flex: 1, justifyContent: 'space-between' },
  progress: { alignItems: 'flex-end', gap: spacing.s0050 },
});

interface CollectionHeaderProps {
  collection: LegendaryCollection;
  title: string;
  testID: string;
}

export function CollectionHeader({ collection, title, testID }: CollectionHeaderProps) {
  const { formatMessage } = useIntl();
  const { ownedCount: owned, totalCount: total } = collection;
  return (
    <View style={styles.row} testID={`${testID}-collection-header`}>
      <View style={styles.art}>
        <CoreImage
          src={openChestStillURL()}
          alt=""
          style={styles.chest}
          testID={`${testID}-collection-chest`}
        />
      </View>
      <View style={styles.texts}>
        <CoreText type="heading" bold numberOfLines={1} adjustsFontSizeToFit accessibilityRole="header">
          {title}
        </CoreText>
        <View
          accessible
          role="group"
          accessibilityLabel={formatMessage(messages.remaining, { remaining: total - owned, total })}
          style={styles.progress}
        >
          <CoreText type="caption" color="alt" testID={`${testID}-progress`}>
            {formatMessage(messages.progress, { owned, total })}
          </CoreText>
          <ProgressBar value={collectionCompletionPercent(collection)} size="sm" />
        </View>
      </View>
    </View>
  );
}
