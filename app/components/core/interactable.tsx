import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { createThemeStyles, type Theme, useTheme } from '../theme';
import { SteadyInteractive, type SteadyInteractiveProps } from './steady-interactive';

export interface InteractableProps extends Omit<SteadyInteractiveProps, 'meaning'> {
  /** What the row says it does, if that can change while it shows. */
  meaning?: string;
  borderRadius?: keyof Theme['radii'];
  selected?: boolean;
  /** Every value but "default" gives a raised row. */
  variant?: 'default' | (string & {});
  suppressPressedBackground?: boolean;
}

const backgroundsOf = createThemeStyles(({ colors }) => ({
  flat: {
    rest: undefined,
    pressed: colors.backgroundInteractableActive,
    selected: colors.backgroundInteractableActive,
  },
  raised: {
    rest: colors.backgroundElevation1,
    pressed: colors.backgroundAlt,
    selected: colors.backgroundElevation2,
  },
}));

/** A row as wide as its container that shows when it is pressed or selected. */
export function Interactable({
  meaning,
  borderRadius,
  selected = false,
  variant = 'default',
  suppressPressedBackground = false,
  style,
  ...rest
}: InteractableProps) {
  const theme = useTheme();
  const backgrounds = backgroundsOf(theme)[variant === 'default' ? 'flat' : 'raised'];
  const styleOf = ({ pressed }: { pressed: boolean }): StyleProp<ViewStyle> => {
    const look = selected ? 'selected' : pressed && !suppressPressedBackground ? 'pressed' : 'rest';
    return StyleSheet.flatten([
      {
        width: '100%',
        borderRadius: borderRadius && theme.radii[borderRadius],
        opacity: rest.disabled ? 0.5 : 1,
        backgroundColor: backgrounds[look],
      },
      typeof style === 'function' ? style({ pressed }) : style,
    ]);
  };
  return <SteadyInteractive {...rest} meaning={meaning} style={styleOf} />;
}
