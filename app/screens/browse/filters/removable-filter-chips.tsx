import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FormTag, spacing } from '#app/components';
import { getBroadcasterLanguage } from './languages';
import { filterSheetMessages as messages, useLanguageLabels } from './messages';
import type { AppliedFilter } from './store';

interface RemovableFilterChipsProps {
  filters: readonly AppliedFilter[];
  onRemove(filter: AppliedFilter): void;
  testIDPrefix: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

export function RemovableFilterChips({
  filters,
  onRemove,
  testIDPrefix,
  testID,
  style,
}: RemovableFilterChipsProps) {
  const { formatMessage } = useIntl();
  const labels = useLanguageLabels();
  if (filters.length === 0) return null;
  return (
    <View style={[styles.row, style]} testID={testID}>
      {filters.map((filter) => {
        const { kind, value } = filter;
        const isTag = kind === 'tag';
        const label = isTag ? value : (getBroadcasterLanguage(value, labels)?.label ?? value);
        return (
          <FormTag
            key={`${kind}-${value}`}
            label={label}
            status="selected"
            accessibilityLabel={
              isTag
                ? formatMessage(messages.removeTag, { tagName: label })
                : formatMessage(messages.removeLanguage, { languageName: label })
            }
            accessibilityHint={formatMessage(messages.removeHint)}
            onPress={() => onRemove(filter)}
            testID={isTag ? `${testIDPrefix}-tag` : `${testIDPrefix}-language-${value}`}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100, paddingVertical: spacing.s0100 },
});
