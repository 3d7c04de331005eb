import type { ReactNode } from 'react';
import { type AccessibilityRole, StyleSheet, View } from 'react-native';
import { CoreText, type CoreTextProps } from '../../core';
import { useViewStyles } from './view-styles';

export const SETTINGS_ICON_SIZE = 20;

export interface SettingsRowProps {
  icon?: ReactNode;
  title: string;
  subtitle?: string;
  disabled?: boolean;
  accessibilityRole?: AccessibilityRole;
  /** Defaults to the title. */
  accessibilityLabel?: string;
  testID?: string;
}

type RowLabelProps = SettingsRowProps & { titleColor?: CoreTextProps['color'] };

/** The leading side of a row: icon, title and subtitle. */
export function RowLabel({ icon, title, subtitle, disabled, titleColor = 'base' }: RowLabelProps) {
  return (
    <>
      {icon}
      <View style={useViewStyles().rowLabelStyle}>
        <CoreText bold color={disabled ? 'alt-2' : titleColor}>
          {title}
        </CoreText>
        {subtitle ? (
          <CoreText type="caption" color="alt-2">
            {subtitle}
          </CoreText>
        ) : null}
      </View>
    </>
  );
}

export const { disabledRow } = StyleSheet.create({ disabledRow: { opacity: 0.5 } });
