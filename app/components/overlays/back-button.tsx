import { useIntl } from 'react-intl';
import { IconButton, type IconButtonProps } from '../core';
import { BackIcon } from '../icons';
import { messages } from './messages';
import { useTopLayer } from './top-layer';

interface BackButtonProps extends Pick<IconButtonProps, 'size' | 'variant' | 'testID'> {
  onPress(): void;
  iconSize?: number;
  /** "Back", unless the page that it leads to needs a name. */
  accessibilityLabel?: string;
}

/** The arrow to the previous page of a sheet or tray. The phone's back button presses it, too. */
export function BackButton({ onPress, iconSize = 24, accessibilityLabel, ...rest }: BackButtonProps) {
  const { formatMessage } = useIntl();
  // Not a layer of its own: a tray leaves the rest of the screen in view, and a sheet around this page is one already.
  useTopLayer(true, onPress, 'opened');
  return (
    <IconButton
      {...rest}
      icon={<BackIcon size={iconSize} fillColor="textBase" />}
      accessibilityLabel={accessibilityLabel ?? formatMessage(messages.back)}
      onPress={() => onPress()}
    />
  );
}
