/*
 * Follows the pinned messages of a channel and mirrors the current moderator pin as a bar entry
 * with a countdown. Pins arrive by push message, by a first query and by a reread, and they meet
 * in `show`, which replaces the held pin. The ref to the held pin decides which later updates
 * count, and the set of unpinned ids stops a slow first query from bringing a pin back.
 */
import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { clock } from '#app/platform';
import { GET_PINNED_CHAT_QUERY, PinnedChatService, type PinnedChatUpdate, pinnedChatKey } from '#app/pubsub';
import { type Pin, pinFromEvent, pinFromQuery, pinnedCountdown, toPinnedChatInput } from '../inputs';
import { type PushOptions, pushEvent, setEventCountdown, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';
import { useBootstrapSeed } from './use-bootstrap-seed';
import { useCountdownCompletion } from './use-countdown-completion';

const messages = defineMessages({
  announcement: { id: 'EventsBar.pinAnnouncement', defaultMessage: 'New pinned message!' },
});

/** Keeps the channel's one moderator pin in the bar until it ends, is unpinned or is replaced. */
export function PinnedChatEventService({ channelId, channelLogin, isLive }: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();
  const { complete, completeAt } = useCountdownCompletion();
  const heldPinID = useRef<string>(undefined);
  // The query's response may be older than an unpin.
  const [unpinnedIds] = useState(() => new Set<string>());

  // Runs for a pin that is not held too, so its id is remembered before a query can deliver it.
  // The held pin is let go just when the ids match, so a late unpin of an earlier pin leaves the
  // current one.
  function onUnpinned(pinID: string): void {
    unpinnedIds.add(pinID);
    if (heldPinID.current === pinID) heldPinID.current = undefined;
    complete(pinnedChatKey(pinID));
  }

  function show(pin: Pin, options?: PushOptions): void {
    // A replaced pin goes through the unpin path, which also cancels its timer.
    if (heldPinID.current && heldPinID.current !== pin.pinID) onUnpinned(heldPinID.current);
    heldPinID.current = pin.pinID;
    const context = inputContext(channelId, formatMessage(messages.announcement), pin.body);
    dispatch(pushEvent(toPinnedChatInput(pin, { ...context, channelLogin }), options));
    completeAt(pinnedChatKey(pin.pinID), pin.endsAtMs);
  }

  function onPinUpdated(pinID: string, { endsAtMs, durationStartMs }: PinnedChatUpdate): void {
    // Updates can concern a pin that was not accepted, such as a paid one.
    if (heldPinID.current !== pinID) return;
    const id = pinnedChatKey(pinID);
    // The countdown shown and the removal timer are set from the same end time, so they have to
    // change together.
    dispatch(setEventCountdown(id, pinnedCountdown(endsAtMs, durationStartMs, clock().now())));
    completeAt(id, endsAtMs);
  }

  function onReread(pin: Pin | null): void {
    const heldID = heldPinID.current;
    // The same pin needs just its new times; showing it again would push a second event.
    if (heldID && pin?.pinID === heldID) {
      onPinUpdated(heldID, pin);
      return;
    }
    if (heldID) onUnpinned(heldID);
    if (pin) show(pin, { seeded: true });
  }

  useBootstrapSeed({
    query: GET_PINNED_CHAT_QUERY,
    channelId,
    isLive,
    toEvent: (data) => pinFromQuery(data, channelId),
    seed(pin, options) {
      // A pin that came by message while the query ran is kept over the queried one.
      if (!heldPinID.current && !unpinnedIds.has(pin.pinID)) show(pin, options);
    },
  });

  return (
    <PinnedChatService
      channelId={channelId}
      onPinned={(event) => {
        // An event without a type counts as a moderator pin.
        if (!event.type || event.type === 'MOD') show(pinFromEvent(event, channelId));
      }}
      onPinUpdated={onPinUpdated}
      onUnpinned={onUnpinned}
      onReread={(answer) => onReread(pinFromQuery(answer, channelId))}
    />
  );
}
