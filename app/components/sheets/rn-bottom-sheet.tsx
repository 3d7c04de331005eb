import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import { isRightToLeft } from '#app/platform';
import { messages } from '../overlays/messages';
import { ModalWindow } from '../overlays/modal-window';
import type { SheetRenderMode } from './backing-handoff';
import type { BottomSheetProps, SheetLifecycle } from './bottom-sheet-props';
import { usePanelMotion } from './panel-motion';
import { SheetPanel } from './sheet-panel';

/** The sheet implemented in JS. Renders nothing, not even its content, while closed. */
export function RNBottomSheet({
  resolvedRenderMode,
  ...props
}: BottomSheetProps & SheetLifecycle & { resolvedRenderMode: SheetRenderMode }) {
  const { visible, onClose, onClosed, onDismiss, title, accessibilityLabel = title, testID } = props;
  const { width, height } = useWindowDimensions();
  const { formatMessage } = useIntl();
  const isSide = resolvedRenderMode === 'side';
  const sideWidth = Math.min(props.sideWidth ?? width / 2, width);
  const panelHeight = useRef<number | null>(null);
  const motion = usePanelMotion({
    visible,
    closedOffset: () =>
      isSide ? (isRightToLeft() ? -sideWidth : sideWidth) : (panelHeight.current ?? height),
    onClosed,
  });
  if (!motion.isRendered) return null;

  const dismiss = () => {
    onDismiss();
    onClose();
  };
  return (
    <ModalWindow
      accessibilityLabel={accessibilityLabel ?? formatMessage(messages.panel)}
      onRequestClose={dismiss}
      testID={testID}
    >
      <SheetPanel
        {...props}
        isSide={isSide}
        sideWidth={sideWidth}
        motion={motion}
        panelHeight={panelHeight}
        onRequestClose={dismiss}
      />
    </ModalWindow>
  );
}
