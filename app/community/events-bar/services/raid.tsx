/*
 * Shows an outgoing raid with its target and viewer count, and removes it when the raid ends. A
 * map from raid id to the last shown facts filters the repeated start messages, and the end
 * handler clears it along with the entry.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { type RaidEvent, RaidService, raidKey } from '#app/pubsub';
import { toRaidInput } from '../inputs';
import { pushEvent, removeEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';

const messages = defineMessages({
  announcement: { id: 'EventsBar.raidAnnouncement', defaultMessage: 'Raid starting soon!' },
  display: {
    id: 'EventsBar.raidDisplay',
    defaultMessage:
      '{count, plural, one {Raiding {name} with # viewer} other {Raiding {name} with # viewers}}',
  },
});

/** Shows the raids that leave this channel. The highlight service joins them and takes the viewer along. */
export function RaidEventService({ channelId }: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();
  // A raid is announced over and over, mostly with the same facts.
  const [factsByRaid] = useState(() => new Map<string, string>());

  function onRaidStarted(raid: RaidEvent): void {
    const { raidID, viewerCount: count, targetLogin, targetDisplayName: name } = raid;
    // An array in a fixed order gives equal strings for equal facts. If the count goes from 12 to
    // 13, the strings differ and the entry is pushed again with the new text.
    const facts = JSON.stringify([count, targetLogin, name]);
    if (factsByRaid.get(raidID) === facts) return;
    factsByRaid.set(raidID, facts);
    const text = formatMessage(messages.display, { name, count });
    dispatch(
      pushEvent(toRaidInput(raid, inputContext(channelId, formatMessage(messages.announcement), text))),
    );
  }

  function onRaidEnded({ raidID }: RaidEvent): void {
    // Without this, a raid started again under the same id with the same facts would stay hidden.
    factsByRaid.delete(raidID);
    dispatch(removeEvent(raidKey(raidID)));
  }

  return <RaidService channelId={channelId} onRaidStarted={onRaidStarted} onRaidEnded={onRaidEnded} />;
}
