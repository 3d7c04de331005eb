import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import { CoreInteractive, CoreText, defineMessages, radii, spacing, useTheme } from '#app/components';

const messages = defineMessages({
  active: { id: 'z4N8TS', defaultMessage: 'Tier {tier} (Active)' },
  plain: { id: '1We33w', defaultMessage: 'Tier {tier}' },
});

const HIT_SLOP = { top: 4, bottom: 4 };

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', padding: spacing.s0025, borderRadius: radii.large },
  tab: { flex: 1, minHeight: 36, alignItems: 'center', justifyContent: 'center', borderRadius: radii.large },
});

export interface TierTabBarProps {
  visibleTiers: readonly TierNumber[];
  selectedTier: TierNumber;
  onSelectTier(tier: TierNumber): void;
  /** The tier that the viewer holds. */
  currentTier?: TierNumber | null;
  testID?: string;
}

export function TierTabBar(props: TierTabBarProps) {
  const { visibleTiers, selectedTier, onSelectTier, currentTier, testID = 'tier-tab-bar' } = props;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View
      accessibilityRole="tablist"
      style={[styles.bar, { backgroundColor: colors.backgroundAlt }]}
      testID={testID}
    >
      {visibleTiers.map((tier) => {
        const selected = tier === selectedTier;
        const label = formatMessage(tier === currentTier ? messages.active : messages.plain, { tier });
        return (
          <CoreInteractive
            key={tier}
            accessibilityRole="tab"
            accessibilityState={{ selected }}
            accessibilityLabel={label}
            hitSlop={HIT_SLOP}
            onPress={() => !selected && onSelectTier(tier)}
            style={[styles.tab, selected && { backgroundColor: colors.backgroundBase }]}
            testID={`${testID}-tab-${tier}`}
          >
            <CoreText
              color={selected ? 'base' : 'alt'}
              bold={selected}
              numberOfLines={2}
              textAlign="center"
              testID={`${testID}-tab-${tier}-label`}
            >
              {label}
            </CoreText>
          </CoreInteractive>
        );
      })}
    </View>
  );
}
