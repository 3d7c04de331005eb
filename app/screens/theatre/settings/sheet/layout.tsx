import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ChatSettingsSectionHeader,
  CoreText,
  SETTINGS_ICON_SIZE,
  SETTINGS_SECTION_ROW_INSET,
  SettingsSectionCard,
  spacing,
} from '#app/components';

export const ROW_ICON = { size: SETTINGS_ICON_SIZE, fillColor: 'textBase' } as const;

interface SectionProps {
  header?: string;
  /** A caption under the card. */
  footer?: string;
  /** The rows. Without any there is no card. */
  children?: ReactNode;
  cardTestID?: string;
  testID?: string;
}

/** A card of rows under its header, or after a gap when it has none. */
export const Section = ({ header, footer, children, cardTestID, testID }: SectionProps) => (
  <View style={!header && styles.headless} testID={testID}>
    {header && <ChatSettingsSectionHeader>{header}</ChatSettingsSectionHeader>}
    {children && <SettingsSectionCard testID={cardTestID}>{children}</SettingsSectionCard>}
    {footer && (
      <View style={styles.footer}>
        <CoreText type="caption" color="alt-2">
          {footer}
        </CoreText>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  headless: { paddingTop: spacing.s0150 },
  footer: { paddingHorizontal: SETTINGS_SECTION_ROW_INSET, paddingTop: spacing.s0100 },
});
