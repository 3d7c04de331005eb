import { commonColors, IconButton, type IconComponent } from '#app/components';

interface ControlButtonProps {
  icon: IconComponent;
  label: string;
  onPress(): void;
  /** The suffix of the button's test id. */
  name: string;
}

/** One of the buttons around the edges of the video: a white glyph in the middle of a large area to touch. */
export const ControlButton = ({ icon: Icon, label, onPress, name }: ControlButtonProps) => (
  <IconButton
    variant="overlay"
    size="large"
    icon={<Icon size={24} fillColor={commonColors.white} />}
    accessibilityLabel={label}
    onPress={onPress}
    testID={`player-controls-${name}`}
  />
);
