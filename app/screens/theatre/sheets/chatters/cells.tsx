/*
 * Draws the three kinds of cell in the chatters list: a section's header, a chatter's row and the
 * divider that ends a section. Headers and rows report their laid-out height through onLayout, and
 * the roster feeds those heights to the geometry. The divider is not measured, so its style and
 * the geometry must be built from the same constants.
 */
import { memo } from 'react';
import { useIntl } from 'react-intl';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  IconAngleDown,
  IconAngleUp,
  RemoteImage,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { endpoints } from '#app/platform';
import { DEFAULT_ROW_HEIGHT, DIVIDER_HEIGHT, dividerPaddingBottom } from './geometry';
import { messages } from './messages';
import type { DisplayedSection } from './sections';

/**
 * The roster passes this same value to the geometry, so the computed footer height matches the
 * padding that Divider draws.
 */
export const DIVIDER_SPACING = spacing.s0100;

type OnLayout = (event: LayoutChangeEvent) => void;

interface SectionHeaderProps {
  section: DisplayedSection;
  onToggle(): void;
  onLayout: OnLayout;
}

/**
 * The outer View is what gets measured, so the reported height includes the header's own padding
 * and any wrapped line of title or description.
 */
export function SectionHeader({ section, onToggle, onLayout }: SectionHeaderProps) {
  const { identifier, badgeID, title, description, expanded } = section;
  const { formatMessage } = useIntl();
  const Chevron = expanded ? IconAngleUp : IconAngleDown;
  return (
    <View onLayout={onLayout}>
      <CoreInteractive
        onPress={onToggle}
        accessibilityState={{ expanded }}
        style={styles.header}
        testID={`chatter-section-${identifier}`}
      >
        <View style={styles.titleRow}>
          {badgeID && (
            <RemoteImage
              source={{ uri: `${endpoints().staticAssets}/images/role-badge/${badgeID}.png` }}
              style={styles.badge}
              aria-hidden
            />
          )}
          <View style={styles.title}>
            <CoreText bold>{formatMessage(title)}</CoreText>
          </View>
          <Chevron size={20} fillColor="textAlt2" />
        </View>
        <CoreText type="caption" color="alt-2">
          {formatMessage(description)}
        </CoreText>
      </CoreInteractive>
    </View>
  );
}

interface RowProps {
  login: string;
  onPress?(login: string): void;
  /**
   * Left out once the roster knows a row's height.
   */
  onLayout?: OnLayout;
}

/**
 * The memo skips rows whose props are unchanged when the list renders again, which pays off with
 * hundreds of names. It depends on callers passing stable callbacks; the roster's measureRow is
 * one.
 */
export const Row = memo(function Row({ login, onPress, onLayout }: RowProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <CoreInteractive
      accessibilityLabel={formatMessage(messages.openDetails, { username: login })}
      onPress={() => onPress?.(login)}
      style={({ pressed }) => [styles.row, pressed && { backgroundColor: colors.backgroundAlt }]}
      testID={`chatter-row-${login}`}
    >
      <View style={styles.line} onLayout={onLayout}>
        <CoreText bold numberOfLines={1} testID={`chatter-name-${login}`}>
          {login}
        </CoreText>
      </View>
    </CoreInteractive>
  );
});

/**
 * A collapsed section has no padding below its line, so collapsed headers sit closer together.
 * With an expanded section the cell is the line plus DIVIDER_SPACING.
 */
export function Divider({ expanded }: { expanded: boolean }) {
  const { colors } = useTheme();
  return (
    <View style={{ paddingBottom: dividerPaddingBottom(DIVIDER_SPACING, expanded) }}>
      <View style={[styles.divider, { backgroundColor: colors.borderBase }]} />
    </View>
  );
}

/**
 * The geometry assumes one height for all rows. The single line of text in Row keeps that true,
 * and minHeight makes DEFAULT_ROW_HEIGHT the least a row can have, so the guess used before
 * measuring fits unless larger text stretches the row.
 */
const styles = StyleSheet.create({
  header: { gap: spacing.s0050, paddingVertical: spacing.s0150, paddingHorizontal: spacing.s0200 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  badge: { width: 18, height: 18 },
  title: { flex: 1 },
  row: { borderRadius: radii.medium },
  line: {
    minHeight: DEFAULT_ROW_HEIGHT,
    justifyContent: 'center',
    paddingVertical: spacing.s0100,
    paddingHorizontal: spacing.s0200,
  },
  divider: { height: DIVIDER_HEIGHT, marginHorizontal: spacing.s0200 },
});
