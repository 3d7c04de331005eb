import { useIntl } from 'react-intl';
import { Button, type ButtonProps, defineMessages } from '#app/components';

export const storeMessages = defineMessages({ getZibs: { id: 'Zibs.get', defaultMessage: 'Get Zibs' } });

/** The button that leads to the Zibs store. */
export function GetZibsButton(props: Pick<ButtonProps, 'variant' | 'onPress' | 'testID'>) {
  const { formatMessage } = useIntl();
  return (
    <Button size="small" {...props}>
      {formatMessage(storeMessages.getZibs)}
    </Button>
  );
}
