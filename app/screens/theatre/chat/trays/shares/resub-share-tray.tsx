import { useIntl } from 'react-intl';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { defineMessages, IconStar, Toggle } from '#app/components';
import type { MessageTray } from '#app/theatre-session';
import { ShareTray } from './share-tray';

const TEST_ID = 'resub-share-tray';

const messages = defineMessages({
  title: { id: 'ResubShare.title', defaultMessage: 'Share your Sub anniversary!' },
  streak: {
    id: 'ResubShare.streak',
    defaultMessage: '{streakMonths, plural, one {Show my # month streak} other {Show my # months streak}}',
  },
});

function ResubShareTray({
  streakTenureMonths,
  choice,
}: {
  streakTenureMonths: number;
  choice: StoreApi<boolean>;
}) {
  const { formatMessage } = useIntl();
  const includeStreak = useStore(choice);
  const icon = <IconStar size={16} fillColor="fillSuccess" testID={`${TEST_ID}-star`} />;
  return (
    <ShareTray title={formatMessage(messages.title)} icon={icon} testID={TEST_ID}>
      {streakTenureMonths > 0 && (
        <Toggle
          checked={includeStreak}
          onValueChange={(isOn) => choice.setState(isOn)}
          label={formatMessage(messages.streak, { streakMonths: streakTenureMonths })}
          testID={`${TEST_ID}-streak`}
        />
      )}
    </ShareTray>
  );
}

/** The share of a resubscription, for the chat handle's `openMessageTray`. `send` resolves as a tray's `onSend`. */
export function createResubShare(
  streakTenureMonths: number,
  send: (text: string, includeStreak: boolean) => ReturnType<MessageTray['onSend']>,
): MessageTray {
  const choice = createStore(() => streakTenureMonths > 0);
  return {
    kind: 'resub',
    content: <ResubShareTray streakTenureMonths={streakTenureMonths} choice={choice} />,
    onSend: (text) => send(text, choice.getState()),
  };
}
