import { useBackingHandoff, useBreakpointRenderMode } from './backing-handoff';
import type { BottomSheetProps } from './bottom-sheet-props';
import { NativeBottomSheet } from './native-bottom-sheet';
import { RNBottomSheet } from './rn-bottom-sheet';
import { useSheetBacking } from './sheet-backing';
import { BottomSheetHeaderCloseAction } from './sheet-header';
import { BottomSheetItem } from './sheet-item';

/** The app's modal sheet. It rises from the bottom edge or, where there is room, stands at the side. */
export function BottomSheet(props: BottomSheetProps) {
  const { avoidKeyboard, renderAsAboveBreakpoint, breakpointCondition, sideWidth, ...nativeProps } = props;
  const { visible, onClosed, onDismiss } = props;
  const backing = useSheetBacking();
  const { renderMode } = useBreakpointRenderMode({ renderAsAboveBreakpoint, breakpointCondition });
  const { nativeVisible, rnVisible, onPresentRefused, lifecycleFor } = useBackingHandoff({
    visible,
    backing,
    renderMode,
    onClosed,
    onDismiss,
  });
  return (
    <>
      <NativeBottomSheet
        {...nativeProps}
        visible={nativeVisible}
        onPresentRefused={onPresentRefused}
        {...lifecycleFor('native')}
      />
      <RNBottomSheet {...props} visible={rnVisible} {...lifecycleFor('rn')} resolvedRenderMode={renderMode} />
    </>
  );
}

BottomSheet.HeaderCloseAction = BottomSheetHeaderCloseAction;
BottomSheet.Item = BottomSheetItem;
