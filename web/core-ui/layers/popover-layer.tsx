/*
 * Shows a popover in a dialog layer, with defaults that the caller's props can override and, on
 * request, an arrow in the theme's float background color.
 */
import { offset } from '@floating-ui/react';
import { useTheme } from '../theme';
import { arrowSize, LayerArrow } from './layer-arrow';
import { Popover, type PopoverProps } from './popover';
import {
  type DialogLayerDefaults,
  renderInDialogLayer,
  type WithDialogLayerProps,
} from './with-dialog-layer';

export type PopoverLayerProps = WithDialogLayerProps<PopoverProps> & { showArrow?: boolean };

/**
 * 20 px in place of the layer's usual 4: the arrow stands out by 10 and leaves 10 to the anchor.
 */
const ROOM_FOR_ARROW = { modifiers: [offset(2 * arrowSize)] };

/** A `Popover` in a `DialogLayer`. */
export function PopoverLayer({ showArrow, ...props }: PopoverLayerProps) {
  const fill = useTheme().tokens['color-background-float'];
  const defaults: DialogLayerDefaults = {
    role: 'dialog',
    'aria-modal': true,
    ...(showArrow && { layerArrow: <LayerArrow fill={fill} />, options: ROOM_FOR_ARROW }),
  };
  // Not `withDialogLayer`: a new component on each render would remount the content.
  return renderInDialogLayer(Popover, defaults, props);
}
