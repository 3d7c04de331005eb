/*
 * Puts an entry in the events bar when the channel receives gifted subs. The handler settles which
 * gifter name to show, formats the announcement and display texts from the gift count, and
 * dispatches the adapted event; no state is kept between gifts.
 */
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { type GiftSubEvent, GiftSubService } from '#app/pubsub';
import { toMassGiftInput } from '../inputs';
import { pushEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';

const messages = defineMessages({
  announcement: {
    id: 'EventsBar.giftAnnouncement',
    defaultMessage: '{count, plural, one {# Sub Gifted} other {# Subs Gifted}}',
  },
  display: {
    id: 'EventsBar.giftDisplay',
    defaultMessage: '{count, plural, one {{gifter} gifted # sub} other {{gifter} gifted # subs}}',
  },
  anonymous: { id: 'EventsBar.anonymousGifter', defaultMessage: 'Anonymous' },
});

export function MassGiftEventService({ channelId }: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();

  function onGiftSub(gift: GiftSubEvent): void {
    const { isAnonymous, giftCount: count } = gift;
    // Anonymity wins over a login that the event may still carry.
    const gifterLogin = isAnonymous ? '' : gift.gifterLogin;
    // Falls from display name to login to the translated "Anonymous". An anonymous gift has its
    // login blanked above, so it ends at the last.
    const gifter =
      (!isAnonymous && gift.gifterDisplayName) || gifterLogin || formatMessage(messages.anonymous);
    const context = inputContext(
      channelId,
      formatMessage(messages.announcement, { count }),
      formatMessage(messages.display, { gifter, count }),
    );
    // The overrides must follow the spread, or the event's own names would replace the resolved
    // ones.
    dispatch(pushEvent(toMassGiftInput({ ...gift, gifterDisplayName: gifter, gifterLogin }, context)));
  }

  return <GiftSubService channelId={channelId} onGiftSub={onGiftSub} />;
}
