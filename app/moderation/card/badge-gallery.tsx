/*
 * Shows badges as one pressable strip of images, which a press turns into a list with each title
 * beside its image, and the next press turns back. That switch is the only state and lives in the
 * component, so a remounted gallery starts collapsed.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreImage, CoreInteractive, CoreText, defineMessages, spacing } from '#app/components';

export interface ViewerCardBadge {
  id: string;
  setID: string;
  title: string;
  image2x: string;
}

const messages = defineMessages({
  title: { id: 'ViewerCard.badges', defaultMessage: 'Badges' },
});

/**
 * Without alignSelf the collapsed strip could stretch across its parent, and presses beside the
 * badges would count too.
 */
const styles = StyleSheet.create({
  collapsed: { flexDirection: 'row', flexWrap: 'wrap', alignSelf: 'flex-start', gap: spacing.s0100 },
  expanded: { gap: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  image: { width: 24, height: 24 },
});

/** A chatter's badges. Pressing them shows their names. */
export function ViewerCardBadgeGallery({
  badges,
  testID = 'viewer-card-badges',
}: {
  badges: readonly ViewerCardBadge[];
  testID?: string;
}) {
  const { formatMessage } = useIntl();
  const [expanded, setExpanded] = useState(false);
  // Stands after the hooks, which must run in the same order on each render, also when the list
  // goes from empty to filled.
  if (badges.length === 0) return null;
  // The test ID is passed only in the collapsed state. In the expanded one the surrounding row
  // carries it, so a badge has one element with that ID either way.
  const imageOf = (badge: ViewerCardBadge, id?: string) => (
    <CoreImage
      key={badge.id}
      src={badge.image2x}
      alt={badge.title}
      resizeMode="contain"
      style={styles.image}
      testID={id}
    />
  );
  return (
    <CoreInteractive
      accessibilityLabel={formatMessage(messages.title)}
      accessibilityState={{ expanded }}
      onPress={() => setExpanded(!expanded)}
      style={expanded ? styles.expanded : styles.collapsed}
      hitSlop={spacing.s0100}
      testID={testID}
    >
      {badges.map((badge) =>
        expanded ? (
          <View key={badge.id} style={styles.row} testID={`${testID}-${badge.setID}`}>
            {imageOf(badge)}
            <CoreText type="caption" color="alt-2">
              {badge.title}
            </CoreText>
          </View>
        ) : (
          imageOf(badge, `${testID}-${badge.setID}`)
        ),
      )}
    </CoreInteractive>
  );
}
