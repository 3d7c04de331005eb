import { StyleSheet } from 'react-native';
import {
  BottomSheet,
  type BottomSheetProps,
  DoubleTapShield,
  SIDE_IN_LANDSCAPE,
  spacing,
} from '#app/components';
import { RewardCenterBody } from './body';
import { RewardCenterHeader, type RewardCenterHeaderProps } from './header';

const styles = StyleSheet.create({
  body: { gap: spacing.s0150, paddingTop: spacing.s0100, paddingBottom: spacing.s0200 },
});

export interface RewardCenterSheetProps
  extends RewardCenterHeaderProps,
    Pick<BottomSheetProps, 'visible' | 'onClosed' | 'children'> {
  testID: string;
}

/** A sheet with the reward center's header and body. */
export function RewardCenterSheet({
  visible,
  onClosed,
  children,
  testID,
  ...header
}: RewardCenterSheetProps) {
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={visible}
      onClose={header.onClose}
      onClosed={onClosed}
      accessibilityLabel={header.title}
      testID={testID}
    >
      <RewardCenterHeader {...header} testID={`${testID}-header`} />
      <RewardCenterBody style={styles.body}>
        {children}
        {/* The button that spends rises under the finger. */}
        <DoubleTapShield isOpenedByTap content={`${header.title} ${header.onBack !== undefined}`} />
      </RewardCenterBody>
    </BottomSheet>
  );
}
