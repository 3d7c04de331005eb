import { memo, type ReactNode, type Ref } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { CoreInteractive, type CoreInteractiveProps, MINIMUM_HIT_AREA, Title } from '../core';
import { IconClose } from '../icons';
import { BackButton } from '../overlays/back-button';
import { messages } from '../overlays/messages';
import { spacing, useTheme } from '../theme';

const ICON_SIZE = 24;
const ACTION_SIZE = ICON_SIZE + 2 * spacing.s0100;
const ACTION_HIT_SLOP = Math.max(0, (MINIMUM_HIT_AREA - ACTION_SIZE) / 2);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: ACTION_SIZE },
  side: { flexDirection: 'row', alignItems: 'center', flexGrow: 1, flexBasis: 0 },
  /** Keeps a long title off the buttons. On both sides, so that it stays centred. */
  room: { minWidth: ACTION_SIZE },
  sideEnd: { justifyContent: 'flex-end' },
  centredTitle: { flexShrink: 1, alignSelf: 'stretch', justifyContent: 'center' },
  title: { flexGrow: 1, flexShrink: 1, alignSelf: 'stretch', justifyContent: 'center' },
  end: { flexGrow: 0, flexShrink: 0, marginStart: 'auto', flexDirection: 'row' },
  // Aligns the icon, rather than its touch area, with the content's edge.
  outdent: { marginEnd: -spacing.s0100 },
  // Balances the other side, to keep the title centred.
  counterweight: { marginStart: -spacing.s0100 },
  back: { marginStart: -spacing.s0150, marginEnd: -spacing.s0100 },
  action: { width: ACTION_SIZE, height: ACTION_SIZE, alignItems: 'center', justifyContent: 'center' },
  toStart: { alignItems: 'flex-start' },
  pressed: { opacity: 0.6 },
});

interface HeaderActionProps extends Pick<CoreInteractiveProps, 'onPress' | 'testID'> {
  /** The button's icon, 24 points high. */
  icon: ReactNode;
  accessibilityLabel: string;
  alignIconToStart?: boolean;
}

function HeaderAction({ icon, alignIconToStart = false, ...rest }: HeaderActionProps) {
  return (
    <CoreInteractive
      {...rest}
      hitSlop={ACTION_HIT_SLOP}
      style={({ pressed }) => [styles.action, alignIconToStart && styles.toStart, pressed && styles.pressed]}
    >
      <View pointerEvents="none">{icon}</View>
    </CoreInteractive>
  );
}

export interface BottomSheetHeaderCloseActionProps extends Pick<CoreInteractiveProps, 'onPress' | 'testID'> {
  accessibilityLabel?: string;
}

export function BottomSheetHeaderCloseAction({
  accessibilityLabel,
  ...rest
}: BottomSheetHeaderCloseActionProps) {
  const { formatMessage } = useIntl();
  return (
    <HeaderAction
      {...rest}
      icon={<IconClose size={ICON_SIZE} fillColor="textBase" />}
      accessibilityLabel={accessibilityLabel ?? formatMessage(messages.close)}
    />
  );
}

export interface BottomSheetHeaderProps {
  title?: string;
  titleRef?: Ref<HostInstance>;
  titleAlignment?: 'center';
  onBack?: () => void;
  actionsEnd?: ReactNode;
  /** True while the body is scrolled under the header. */
  isRaised?: boolean;
  /** The sheet's test id. */
  testID?: string;
}

export const BottomSheetHeader = memo(function BottomSheetHeader({
  title,
  titleRef,
  titleAlignment,
  onBack,
  actionsEnd,
  isRaised = false,
  testID,
}: BottomSheetHeaderProps) {
  const { colors } = useTheme();
  const isCentred = titleAlignment === 'center';
  const back = onBack && (
    <View style={styles.back}>
      <BackButton onPress={onBack} testID={testID && `${testID}-back`} />
    </View>
  );
  const side = [styles.side, Boolean(back || actionsEnd) && styles.room];
  return (
    <View>
      <View style={styles.row}>
        {isCentred ? <View style={[side, styles.counterweight]}>{back}</View> : back}
        <View style={isCentred ? styles.centredTitle : styles.title}>
          {title !== undefined && (
            <Title ref={titleRef} size="title" numberOfLines={2} textAlign={titleAlignment}>
              {title}
            </Title>
          )}
        </View>
        {(isCentred || actionsEnd) && (
          <View style={[isCentred ? [side, styles.sideEnd] : styles.end, styles.outdent]}>{actionsEnd}</View>
        )}
      </View>
      <Animated.View
        style={{
          height: 1,
          marginHorizontal: -spacing.s0200,
          backgroundColor: colors.borderBase,
          opacity: isRaised ? 1 : 0,
          transitionProperty: 'opacity',
          transitionDuration: 100,
        }}
      />
    </View>
  );
});
