import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { CoreText, IntroDialog, useTurn } from '#app/components';
import { corvaleFtueCardSeenSetting, useNativeSetting } from '#app/settings';
import { channelState, useChannelState } from '#app/theatre-session';
import { useCorvaleFtueCardRetired, useCorvaleFtueMarkStore } from '../stores';
import { CardArt } from './card-art';
import { messages } from './messages';
import { useSeenOnPresent } from './seen';

function CorvaleFtueCardOverlay({ onDismiss }: { onDismiss(): void }) {
  const { formatMessage } = useIntl();
  return (
    <IntroDialog
      art={<CardArt />}
      title={formatMessage(messages.cardTitle)}
      dismissLabel={formatMessage(messages.cardDismiss)}
      onDismiss={onDismiss}
      testID="corvale-ftue"
    >
      <CoreText color="alt">{formatMessage(messages.cardBody)}</CoreText>
    </IntroDialog>
  );
}

/** Whether the card is open. Its seen flag is set by then, so a rotation, which ends the stage, must not end this. */
const cardOpen = channelState(false);

/** The card that introduces the stage, once per device. While `canShow` is false an open card only hides. */
export function useCorvaleFtueCard(canShow: boolean) {
  const seen = useNativeSetting(corvaleFtueCardSeenSetting);
  const isRetired = useCorvaleFtueCardRetired();
  const [open, setOpen] = useChannelState(cardOpen);
  const isDue = !seen.value && !isRetired;
  const hasTurn = useTurn('welcome', 'corvale card', open || (seen.isHydrated && canShow && isDue));
  const isShown = hasTurn && canShow;
  useEffect(() => {
    if (isShown) setOpen(true);
  }, [isShown, setOpen]);
  useSeenOnPresent(open ? 'card' : null, seen);

  function dismiss(): void {
    useCorvaleFtueMarkStore.getState().retire('card');
    setOpen(false);
  }
  return {
    card: open && isShown ? <CorvaleFtueCardOverlay onDismiss={dismiss} /> : null,
    pending: !seen.isHydrated || isDue || open,
  };
}
