/*
 * Draws the tappable actions of a card as boxes with thin dividers, and the captioned sections
 * around them. Both exported action components go through one renderer and differ only in a layout
 * flag: a full-width line with the icon beside the label, or a cell with the icon above it.
 * Colours are looked up by kind, with disabled overriding the kind. Styles come from one factory
 * that takes the current theme, so each component asks for the theme when it renders.
 */
import { Children, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  type ColorRole,
  CoreText,
  type CoreTextProps,
  createThemeStyles,
  type IconComponent,
  SteadyInteractive,
  spacing,
  useTextScale,
  useTheme,
} from '#app/components';

const ICON_SIZE = 24;
/** Holds one long word, such as "Entsperren". Where a row has no room for it, its last cell gets a row of its own. */
const LEAST_CELL_WIDTH = 78;

/**
 * The order inside a pair matters, because Action takes the icon's role and the label's colour by
 * position. The keys are also the values that `kind` accepts, so a new look needs only a new entry
 * here.
 */
const LOOKS = {
  normal: ['textBase', 'base'],
  brand: ['textLink', 'link'],
  alert: ['textError', 'error'],
  muted: ['textAlt', 'alt'],
} as const satisfies Record<string, readonly [icon: ColorRole, label: CoreTextProps['color']]>;
/**
 * Replaces the whole pair of the kind, so a disabled alert isn't drawn in the error colour.
 */
const DISABLED = ['textAlt2', 'alt-2'] as const;

/**
 * Heights are minimums, so that a row or cell can grow with large text or a label of two lines.
 */
const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    // The background shows through the gaps, which makes the dividers.
    group: { gap: 1, overflow: 'hidden', borderRadius: radii.large, backgroundColor: colors.borderBase },
    row: { flexDirection: 'row', flexWrap: 'wrap' },
    action: { backgroundColor: colors.backgroundAlt },
    fullRow: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0150,
      minHeight: 48,
      paddingHorizontal: spacing.s0200,
      paddingVertical: spacing.s0100,
    },
    cell: {
      flexGrow: 1,
      flexShrink: 1,
      alignItems: 'center',
      justifyContent: 'center',
      gap: spacing.s0050,
      minHeight: 72,
      paddingHorizontal: spacing.s0050,
      paddingVertical: spacing.s0150,
    },
    label: { flexShrink: 1 },
    disabled: { opacity: 0.5 },
    pressed: { opacity: 0.7 },
    section: { gap: spacing.s0100 },
    inset: { paddingHorizontal: spacing.s0200 },
  }),
);

export interface ActionGroupProps {
  direction: 'row' | 'column';
  children?: ReactNode;
  testID?: string;
}

/** A box of actions. Renders nothing when empty. */
export function ActionGroup({ direction, children, testID }: ActionGroupProps) {
  const styles = stylesOf(useTheme());
  // toArray drops null, undefined and booleans, so children written as `condition && action` count
  // as absent. Counting the raw children would leave an empty box when each condition is false.
  const actions = Children.toArray(children);
  if (actions.length === 0) return null;
  return (
    <View style={[styles.group, direction === 'row' && styles.row]} testID={testID}>
      {actions}
    </View>
  );
}

export interface ActionProps {
  icon?: IconComponent;
  label: string;
  kind?: keyof typeof LOOKS;
  disabled?: boolean;
  onPress?: () => void;
  testID?: string;
}

function Action({
  isCell,
  icon: Icon,
  label,
  kind = 'normal',
  disabled = false,
  onPress,
  testID,
}: ActionProps & { isCell: boolean }) {
  const styles = stylesOf(useTheme());
  const [iconColor, textColor] = disabled ? DISABLED : LOOKS[kind];
  // The basis grows with the text size: 78 at a scale of 1, 117 at 1.5. In a row 300 wide at scale
  // 1, three cells and their gaps need 236 and fit, while a fourth would need 315 and wraps.
  // flexGrow then stretches the cells of each line to fill it.
  const flexBasis = LEAST_CELL_WIDTH * useTextScale();
  return (
    <SteadyInteractive
      meaning={label}
      accessibilityLabel={label}
      onPress={onPress}
      disabled={disabled}
      style={({ pressed }) => [
        styles.action,
        isCell ? [styles.cell, { flexBasis }] : styles.fullRow,
        disabled ? styles.disabled : pressed && styles.pressed,
      ]}
      testID={testID}
    >
      {Icon && <Icon size={ICON_SIZE} fillColor={iconColor} />}
      <View style={styles.label}>
        <CoreText
          bold
          color={textColor}
          textAlign={isCell ? 'center' : undefined}
          numberOfLines={isCell ? 2 : undefined}
        >
          {label}
        </CoreText>
      </View>
    </SteadyInteractive>
  );
}

/**
 * The flag stands after the spread, so props can't override the layout.
 */
export const FullRowAction = (props: ActionProps) => <Action {...props} isCell={false} />;
/** An action that takes an equal share of its row. */
export const RowActionCell = (props: ActionProps) => <Action {...props} isCell />;

export interface ViewerCardSectionWithLabelProps {
  label: string;
  children?: ReactNode;
  insetHorizontal?: boolean;
  testID?: string;
}

export function ViewerCardSectionWithLabel({
  label,
  children,
  insetHorizontal = true,
  testID,
}: ViewerCardSectionWithLabelProps) {
  // Capital letters depend on the language: a Turkish i becomes a dotted İ, for example.
  const { locale } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={[styles.section, insetHorizontal && styles.inset]} testID={testID}>
      <SectionLabel>{label.toLocaleUpperCase(locale)}</SectionLabel>
      {children}
    </View>
  );
}

/**
 * The header role lets screen readers announce the caption as a heading.
 */
export const SectionLabel = ({ children }: { children: string }) => (
  <CoreText type="caption" bold color="alt-2" accessibilityRole="header">
    {children}
  </CoreText>
);
