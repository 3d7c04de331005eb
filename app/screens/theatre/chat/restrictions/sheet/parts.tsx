import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, IconReport, radii, spacing, useTheme } from '#app/components';
import { buttonLabels } from './copy';

/** The button at the end and the padding below it, which an error's snackbar must not cover. */
export const FOOT_HEIGHT = 56;

const styles = StyleSheet.create({
  column: { gap: spacing.s0150, paddingTop: spacing.s0100 },
  box: { gap: spacing.s0050, padding: spacing.s0150, borderRadius: radii.large },
});

interface PartProps {
  testID?: string;
  children: ReactNode;
}

export function SheetColumn({ testID, children }: PartProps) {
  return (
    <View style={styles.column} testID={testID}>
      {children}
    </View>
  );
}

export const SheetMessage = ({ testID, children }: PartProps) => (
  <CoreText color="alt" textAlign="center" tabularNums testID={testID}>
    {children}
  </CoreText>
);

/** Sets off what somebody wrote from the sheet's own text. */
export function QuoteBox({ label, testID, children }: PartProps & { label: string }) {
  const backgroundColor = useTheme().colors.backgroundAlt;
  return (
    <View style={[styles.box, { backgroundColor }]} testID={testID}>
      <CoreText type="caption" bold color="alt-2">
        {label}
      </CoreText>
      {children}
    </View>
  );
}

export function ReportButton({ onPress, testID }: { onPress(): void; testID: string }) {
  return (
    <Button fullWidth variant="secondary" icon={IconReport} onPress={onPress} testID={testID}>
      {useIntl().formatMessage(buttonLabels.report)}
    </Button>
  );
}
