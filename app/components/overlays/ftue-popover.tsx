import type { ReactNode } from 'react';
import { ThemeProvider, useTheme } from '../theme';
import type { AnchorRef } from './anchored-position';
import { FTUEPopoverContent } from './ftue-popover-content';
import type { DismissButton, PopoverButtons } from './ftue-popover-parts';
import { useOverlayPortal } from './overlay-portal';
import type { Placement } from './placement';

export interface FTUEPopoverProps extends PopoverButtons {
  show: boolean;
  /** The element that the caret points at. */
  anchorRef: AnchorRef;
  onRequestClose: () => void;
  placement?: Placement;
  /** Change this value while the anchor moves, so that it is measured again. */
  remeasureToken?: unknown;
  title?: string;
  description?: ReactNode;
  counter?: ReactNode;
  graphic?: ReactNode;
  dismissButton: DismissButton;
  maxWidth?: number;
  caret?: boolean;
  /** Dims the screen, for a popover that must lie over other controls. A tap beside it closes it. */
  scrim?: boolean;
  accessibilityLabel?: string;
  /** What `useSpeaking` returns, for a popover that ends by itself. */
  focusProps?: object;
  testID?: string;
}

/**
 * A popover that introduces a feature next to its element. Renders above the screen, in the caller's theme.
 */
export function FTUEPopover({ show, ...content }: FTUEPopoverProps) {
  const theme = useTheme();
  useOverlayPortal(
    show ? (
      <ThemeProvider theme={theme}>
        <FTUEPopoverContent {...content} />
      </ThemeProvider>
    ) : null,
  );
  return null;
}
