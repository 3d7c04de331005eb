import { useIntl } from 'react-intl';
import { IconMore } from '#app/components';
import { useMoreMenuEntries } from '../panels/more-menu';
import { ControlButton } from './control-button';
import { messages } from './messages';

/** Opens the more menu. Hidden while the menu has no entries. */
export function MoreButton({ onPress }: { onPress(): void }) {
  const { formatMessage } = useIntl();
  if (useMoreMenuEntries().length === 0) return null;
  return <ControlButton name="more" icon={IconMore} label={formatMessage(messages.more)} onPress={onPress} />;
}
