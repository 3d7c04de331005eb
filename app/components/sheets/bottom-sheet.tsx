import { useState } from 'react';
import { darkTheme, ThemeProvider, useTheme } from '../theme';
import { useBackingHandoff, useBreakpointRenderMode } from './backing-handoff';
import type { BottomSheetProps } from './bottom-sheet-props';
import {
  createInSheetOverlays,
  InSheetOverlayLayer,
  InSheetOverlayProvider,
  useHasInSheetOverlay,
} from './in-sheet-overlay';
import { NativeBottomSheet } from './native-bottom-sheet';
import { RNBottomSheet } from './rn-bottom-sheet';
import { useSheetBacking } from './sheet-backing';
import { BottomSheetHeaderCloseAction } from './sheet-header';
import { BottomSheetItem } from './sheet-item';

/** Adds the layer into which the controls in a sheet's body publish their menus and dialogs. */
function useInSheetOverlayLayer(props: BottomSheetProps): BottomSheetProps {
  const [overlays] = useState(createInSheetOverlays);
  const hasPublished = useHasInSheetOverlay(overlays);
  return {
    ...props,
    children: <InSheetOverlayProvider publish={overlays.publish}>{props.children}</InSheetOverlayProvider>,
    overlay: (props.overlay || hasPublished) && (
      <>
        {props.overlay}
        <InSheetOverlayLayer overlays={overlays} />
      </>
    ),
  };
}

/** The app's modal sheet. It rises from the bottom edge or, where there is room, stands at the side. */
export function BottomSheet(given: BottomSheetProps) {
  const props = useInSheetOverlayLayer(given);
  const theme = useTheme();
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
    // The theme for content over video is translucent: the screen would show through the sheet.
    <ThemeProvider theme={theme.name === 'overlay' ? darkTheme : theme}>
      <NativeBottomSheet
        {...nativeProps}
        visible={nativeVisible}
        onPresentRefused={onPresentRefused}
        {...lifecycleFor('native')}
      />
      <RNBottomSheet {...props} visible={rnVisible} {...lifecycleFor('rn')} resolvedRenderMode={renderMode} />
    </ThemeProvider>
  );
}

BottomSheet.HeaderCloseAction = BottomSheetHeaderCloseAction;
BottomSheet.Item = BottomSheetItem;
