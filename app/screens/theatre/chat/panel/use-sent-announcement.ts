import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { accessibility, clock, type TimerHandle } from '#app/platform';

const messages = defineMessages({ sent: { id: 'gHpbAg', defaultMessage: 'Message sent' } });

/** The announcement's delay, so that the keyboard's own sounds don't interrupt it. */
const DELAY_MS = 500;

/** Returns a function that announces "Message sent" to screen readers, once for sends in quick succession. */
export function useSentAnnouncement(): () => void {
  const text = useIntl().formatMessage(messages.sent);
  const timer = useRef<TimerHandle | null>(null);
  useEffect(
    () => () => {
      if (timer.current !== null) clock().clearTimeout(timer.current);
    },
    [],
  );
  return () => {
    if (timer.current !== null) clock().clearTimeout(timer.current);
    timer.current = clock().setTimeout(() => accessibility().announce(text), DELAY_MS);
  };
}
