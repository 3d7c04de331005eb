/*
 * Draws the bar of section tabs, with optional keys for the keyboard and for backspace at its
 * ends. The tabs scroll sideways between them, so the keys stay in reach however many categories
 * there are. The bar holds no state of its own: a press reports a category's key, and the
 * highlight moves only when the parent passes a new activeKey.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  createThemeStyles,
  defineMessages,
  IconChannelPoints,
  type IconComponent,
  IconDelete,
  IconEmoticonsAll,
  IconGlyphLength,
  IconNavChannels,
  IconUnlock,
  IconZelvane,
  spacing,
  useTheme,
} from '#app/components';
import type { EmotePickerContext } from '../model';
import type { NavCategory } from './categories';

const messages = defineMessages({
  keyboard: { id: 'EmotePicker.keyboard', defaultMessage: 'Go to chat input' },
  keyboardKey: { id: 'EmotePicker.keyboardKey', defaultMessage: 'ABC' },
  backspace: { id: 'EmotePicker.backspace', defaultMessage: 'Backspace' },
});

/**
 * Partial, because a context may have no glyph. Its tab then stays empty to the eye, but can still
 * be pressed and keeps its accessibility label.
 */
const GLYPHS: Partial<Record<EmotePickerContext, IconComponent>> = {
  frequently_used: IconGlyphLength,
  current_channel: IconNavChannels,
  other_subbed_channel: IconNavChannels,
  channel_points: IconChannelPoints,
  zelvane: IconZelvane,
  unlocked: IconUnlock,
  global: IconEmoticonsAll,
};
/**
 * Widens the touch area without changing the layout: a key 44 points high reacts over 6 + 44 + 6 =
 * 56.
 */
const KEY_HIT_SLOP = { top: 6, bottom: 6, left: 4, right: 4 };

/**
 * Every tab carries the 2-point top border, transparent while inactive. Activating one changes
 * only the colour, so its glyph doesn't shift.
 */
const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: spacing.s0050,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderBase,
      backgroundColor: colors.backgroundBase,
    },
    key: {
      minWidth: 44,
      height: 44,
      paddingHorizontal: spacing.s0050,
      alignItems: 'center',
      justifyContent: 'center',
    },
    tab: { borderTopWidth: 2, borderTopColor: 'transparent' },
    activeTab: { borderTopColor: colors.textLink },
  }),
);

/**
 * The active state shows in three places that have to agree: the border, the glyph's colour and
 * the selected state told to the screen reader.
 */
function NavTab({ category, active, onPress }: { category: NavCategory; active: boolean; onPress(): void }) {
  const styles = stylesOf(useTheme());
  const Glyph = GLYPHS[category.context];
  return (
    <CoreInteractive
      accessibilityRole="tab"
      accessibilityState={{ selected: active }}
      accessibilityLabel={category.label}
      onPress={onPress}
      style={[styles.key, styles.tab, active && styles.activeTab]}
      testID={`emote-nav-tab-${category.key}`}
    >
      <View testID={`emote-nav-tab-glyph-${category.key}`}>
        {Glyph && <Glyph size={20} fillColor={active ? 'textLink' : 'textBase'} />}
      </View>
    </CoreInteractive>
  );
}

interface EmoteNavBarProps {
  /**
   * Drawn in the given order. The keys must be unique, since they identify the tabs to React and
   * decide which one is active.
   */
  categories: readonly NavCategory[];
  /**
   * When undefined, or not among the categories, no tab is highlighted.
   */
  activeKey: string | undefined;
  onPressTab(key: string): void;
  /**
   * Without this handler the keyboard key isn't drawn. It is called with no arguments, so the
   * press event doesn't leak to the parent; onBackspace works the same way.
   */
  onOpenKeyboard?(): void;
  onBackspace?(): void;
  /**
   * Sits between the scrolling tabs and the backspace key, and doesn't scroll with the tabs.
   */
  accessory?: ReactNode;
}

export function EmoteNavBar({
  categories,
  activeKey,
  onPressTab,
  onOpenKeyboard,
  onBackspace,
  accessory,
}: EmoteNavBarProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.bar} testID="emote-nav-bar">
      {onOpenKeyboard && (
        <CoreInteractive
          accessibilityRole="button"
          accessibilityLabel={formatMessage(messages.keyboard)}
          hitSlop={KEY_HIT_SLOP}
          onPress={() => onOpenKeyboard()}
          style={styles.key}
          testID="emote-nav-keyboard"
        >
          <CoreText color="alt-2" bold>
            {formatMessage(messages.keyboardKey)}
          </CoreText>
        </CoreInteractive>
      )}
      <ScrollView
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        role="tablist"
        testID="emote-nav-tablist"
      >
        {categories.map((category) => (
          <NavTab
            key={category.key}
            category={category}
            active={category.key === activeKey}
            onPress={() => onPressTab(category.key)}
          />
        ))}
      </ScrollView>
      {accessory}
      {onBackspace && (
        <CoreInteractive
          accessibilityRole="button"
          accessibilityLabel={formatMessage(messages.backspace)}
          hitSlop={KEY_HIT_SLOP}
          onPress={() => onBackspace()}
          style={styles.key}
          testID="emote-nav-backspace"
        >
          <IconDelete size={20} fillColor="textBase" />
        </CoreInteractive>
      )}
    </View>
  );
}
