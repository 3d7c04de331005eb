import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  IconAngleDown,
  IconAngleUp,
  Layout,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import type { BadgeCollection } from '../model';
import { CardFrame, DropsProgressBar, silhouetteStyle } from '../views';

type BadgeCollectionSlot = BadgeCollection['slots'][number];

const COLUMNS = [0, 1, 2, 3];
const PLACEHOLDERS: readonly BadgeCollectionSlot[] = COLUMNS.map((position) => ({
  id: `loading-${position}`,
  name: '',
  iconURL: '',
  earned: false,
}));

const messages = defineMessages({
  count: {
    id: 'BadgeCollection.count',
    defaultMessage: '{total, plural, one {{earned}/# Badge} other {{earned}/# Badges}}',
  },
  locked: { id: 'BadgeCollection.locked', defaultMessage: '{badgeName} (locked)' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    header: { flexDirection: 'row', gap: spacing.s0150 },
    thumbnail: { width: 52, height: 70, borderRadius: radii.small, overflow: 'hidden' },
    text: { flex: 1, minWidth: 0 },
    cell: { flex: 1, aspectRatio: 1 },
    slot: { borderRadius: radii.small, overflow: 'hidden', backgroundColor: colors.backgroundElevation2 },
    image: { width: '100%', height: '100%' },
  }),
);

function BadgeSlot({ slot, testID }: { slot: BadgeCollectionSlot; testID: string }) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={[styles.cell, styles.slot]} testID={testID}>
      {slot.iconURL !== '' && (
        <CoreImage
          // Once loaded, an image on iOS stays a silhouette.
          key={String(slot.earned)}
          src={slot.iconURL}
          alt={slot.earned ? slot.name : formatMessage(messages.locked, { badgeName: slot.name })}
          style={[styles.image, !slot.earned && silhouetteStyle]}
        />
      )}
    </View>
  );
}

function SlotGrid({ slots, testID }: { slots: readonly BadgeCollectionSlot[]; testID: string }) {
  const styles = stylesOf(useTheme());
  const rowCount = Math.ceil(slots.length / COLUMNS.length);
  const rowStarts = Array.from({ length: rowCount }, (_, row) => row * COLUMNS.length);
  return (
    <Layout gap="s0100">
      {rowStarts.map((start) => (
        <Layout key={start} flexDirection="row" gap="s0100">
          {COLUMNS.map((column) => {
            const slot = slots[start + column];
            if (!slot) return <View key={`pad-${column}`} style={styles.cell} />;
            return <BadgeSlot key={slot.id} slot={slot} testID={`${testID}-slot-${slot.id}`} />;
          })}
        </Layout>
      ))}
    </Layout>
  );
}

/** A collection with its count of earned badges. Pressing the header collapses the description and the grid. */
export function BadgeCollectionCard({ collection, testID }: { collection: BadgeCollection; testID: string }) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  const [expanded, setExpanded] = useState(true);
  const { earnedCount: earned, totalCount: total, thumbnailURL, slots } = collection;
  const count = formatMessage(messages.count, { earned, total });
  const Chevron = expanded ? IconAngleUp : IconAngleDown;
  return (
    <CardFrame testID={testID}>
      <CoreInteractive
        accessibilityRole="button"
        accessibilityState={{ expanded }}
        onPress={() => setExpanded(!expanded)}
        style={styles.header}
        testID={`${testID}-header`}
      >
        {thumbnailURL !== '' && <CoreImage src={thumbnailURL} alt="" style={styles.thumbnail} />}
        <View style={styles.text}>
          <CoreText bold>{collection.title}</CoreText>
          <CoreText type="caption" color="alt">
            {collection.categoryLabel}
          </CoreText>
          <CoreText type="caption" color="alt-2" numberOfLines={expanded ? undefined : 2}>
            {collection.description}
          </CoreText>
        </View>
        <Chevron size={20} fillColor="textAlt2" />
      </CoreInteractive>
      <Layout gap="s0050" alignItems="flex-end">
        <CoreText type="caption" bold>
          {count}
        </CoreText>
        <DropsProgressBar
          value={total > 0 ? (earned / total) * 100 : 0}
          complete={total > 0 && earned === total}
          accessibilityLabel={count}
        />
      </Layout>
      {expanded && <SlotGrid slots={slots.length > 0 ? slots : PLACEHOLDERS} testID={testID} />}
    </CardFrame>
  );
}
