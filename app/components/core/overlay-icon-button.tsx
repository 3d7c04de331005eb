import type { IconComponent } from '../icons';
import { commonColors } from '../theme';
import { IconButton } from './icon-button';

interface OverlayIconButtonProps {
  icon: IconComponent;
  label: string;
  onPress(): void;
  testID: string;
}

/** A button over a video: a white glyph in the middle of a large area to touch. */
export const OverlayIconButton = ({ icon: Icon, label, onPress, testID }: OverlayIconButtonProps) => (
  <IconButton
    variant="overlay"
    size="large"
    icon={<Icon size={24} fillColor={commonColors.white} />}
    accessibilityLabel={label}
    onPress={onPress}
    testID={testID}
  />
);
