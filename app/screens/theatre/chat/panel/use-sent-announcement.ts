import { useEffect, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { accessibility, clock, type TimerHandle } from '#app/platform';

const messages = defineMessages({ sent: { id: 'gHpbAg', defaultMessage: 'Message sent' } });

/** The announcement's delay, so that the keyboard's own sounds don't interrupt it. */
const DELAY_MS = 500;

/** Announces "Message sent" to screen readers, once for sends in quick succession. */
export function useSentAnnouncement() {
  const text = useIntl().formatMessage(messages.sent);
  const announcement = useMemo(() => {
    let timer: TimerHandle | null = null;
    function cancel(): void {
      if (timer !== null) clock().clearTimeout(timer);
      timer = null;
    }
    function schedule(): void {
      cancel();
      timer = clock().setTimeout(() => accessibility().announce(text), DELAY_MS);
    }
    return { schedule, cancel };
  }, [text]);
  useEffect(() => announcement.cancel, [announcement]);
  return announcement;
}
