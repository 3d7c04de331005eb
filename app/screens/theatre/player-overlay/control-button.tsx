import { memo } from 'react';
import { type IconComponent, OverlayIconButton } from '#app/components';

interface ControlButtonProps {
  icon: IconComponent;
  label: string;
  onPress(): void;
  /** The suffix of the button's test id. */
  name: string;
}

/** One of the buttons around the edges of the video. */
export const ControlButton = memo(function ControlButton({ name, ...button }: ControlButtonProps) {
  return <OverlayIconButton {...button} testID={`player-controls-${name}`} />;
});
