import { memo, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing } from 'react-native-reanimated';
import { CoreInteractive, MINIMUM_HIT_AREA, Title } from '../core';
import { type IconComponent, IconClose } from '../icons';
import { spacing, useTheme } from '../theme';
import { messages } from './messages';

const ICON_SIZE = 24;
const ACTION_SIZE = ICON_SIZE + 2 * spacing.s0100;
const ACTION_HIT_SLOP = Math.max(0, (MINIMUM_HIT_AREA - ACTION_SIZE) / 2);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: ACTION_SIZE },
  side: { flexDirection: 'row', alignItems: 'center', flexGrow: 1, flexShrink: 0, flexBasis: 0 },
  sideEnd: { justifyContent: 'flex-end' },
  centred: { flexShrink: 1, alignSelf: 'stretch', justifyContent: 'center' },
  atStart: { flexGrow: 1, flexShrink: 1, alignSelf: 'stretch', justifyContent: 'center' },
  end: { flexGrow: 0, flexShrink: 0, marginStart: 'auto', flexDirection: 'row' },
  action: {
    width: ACTION_SIZE,
    height: ACTION_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  toStart: { alignItems: 'flex-start' },
  pressed: { opacity: 0.6 },
  line: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 1,
    transitionProperty: 'opacity',
    transitionDuration: 100,
    transitionTimingFunction: Easing.linear as never,
  },
});

export interface BottomSheetHeaderProps {
  title?: string;
  titleAlignment?: 'center';
  actionsStart?: ReactNode;
  actionsEnd?: ReactNode;
}

export const BottomSheetHeader = memo(function BottomSheetHeader({
  title,
  titleAlignment,
  actionsStart,
  actionsEnd,
}: BottomSheetHeaderProps) {
  const heading = title !== undefined && (
    <Title size="title" ellipsis textAlign={titleAlignment}>
      {title}
    </Title>
  );
  if (titleAlignment === 'center') {
    return (
      <View style={styles.row}>
        <View style={styles.side}>{actionsStart}</View>
        <View style={styles.centred}>{heading}</View>
        <View style={[styles.side, styles.sideEnd]}>{actionsEnd}</View>
      </View>
    );
  }
  return (
    <View style={styles.row}>
      {actionsStart}
      <View style={styles.atStart}>{heading}</View>
      {actionsEnd && <View style={styles.end}>{actionsEnd}</View>}
    </View>
  );
});
