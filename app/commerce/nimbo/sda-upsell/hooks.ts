import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SPEAKS_MS } from '#app/components';
import { hostDebugProps } from '#app/host';
import { accessibility } from '#app/platform';

const BESIDE_VIDEO_MS = 15_000;

const messages = defineMessages({ dismissed: { id: 'Y8Zf0j', defaultMessage: 'Nimbo offer dismissed' } });

/** How long the upsell stays. The debug value is fixed at mount. */
export function useSDAUpsellAutoDismissMs(isOverVideo: boolean): number {
  const [debugMs] = useState(() => hostDebugProps.getSDAUpsellAutoDismissMs());
  return debugMs > 0 ? debugMs : isOverVideo ? SPEAKS_MS : BESIDE_VIDEO_MS;
}

/** Tells screen readers when `dismissal` changes while the upsell was shown. */
export function useSDAUpsellDismissAnnouncement(shown: boolean, dismissal: unknown): void {
  const message = useIntl().formatMessage(messages.dismissed);
  const previous = useRef({ shown: false, dismissal });
  useEffect(() => {
    if (previous.current.shown && previous.current.dismissal !== dismissal) accessibility().announce(message);
    previous.current = { shown, dismissal };
  }, [shown, dismissal, message]);
}
