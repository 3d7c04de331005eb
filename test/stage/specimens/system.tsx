import { useState } from 'react';
import { Button, CoreText, Layout } from '#app/components';
import { alerts, clipboardSetString } from '#app/platform';
import type { Specimens } from '../specimen';

function AlertsAndClipboard() {
  const [answer, setAnswer] = useState('none');
  const ask = (dismissible: boolean) =>
    alerts().show({
      title: 'Reset everything?',
      message: 'Your settings go back to their defaults.\nThis cannot be undone.',
      dismissible,
      buttons: [
        { text: 'Cancel', style: 'cancel', onPress: () => setAnswer('cancel') },
        { text: 'Reset', style: 'destructive', onPress: () => setAnswer('reset') },
      ],
    });
  const copy = async () =>
    alerts().show({ title: (await clipboardSetString('Hello')) ? 'Copied' : 'Not copied' });
  return (
    <Layout gap="s0100" background="backgroundBase" padding="s0100">
      <Button onPress={() => ask(true)}>Ask</Button>
      <Button onPress={() => ask(false)}>Insist</Button>
      <Button onPress={copy}>Copy</Button>
      <CoreText>{`Answer: ${answer}`}</CoreText>
    </Layout>
  );
}

export default { Alerts: AlertsAndClipboard } satisfies Specimens;
