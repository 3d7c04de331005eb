import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { beginOutcomeNotice, defineMessages, useSnackbar, useTimeoutCountdown } from '#app/components';
import {
  accessibility,
  isFailure,
  isRecord,
  type RefusablePayload,
  saveLatest,
  usePlatformOrNull,
  type ViewerId,
  withNewest,
} from '#app/platform';
import { hasRaidEnded } from '#app/pubsub';
import { createViewerStorageKey, getStorageValue, useSpendOnce, useViewerStorage } from '#app/storage';
import { createViewerKeyedMap } from '../../../kernel';
import {
  CANCEL_RAID_MUTATION,
  creatorReadyAt,
  GO_RAID_MUTATION,
  JOIN_RAID_MUTATION,
  LEAVE_RAID_MUTATION,
  type RaidIds,
  useRaidTracking,
} from '../model';

// What the raid's card and the events bar share.

export const raidMessages = defineMessages({
  raiding: {
    id: 'Raid.raiding',
    defaultMessage:
      '{count, plural, one {Raiding <b>{name}</b> with # viewer.} other {Raiding <b>{name}</b> with # viewers.}}',
  },
  raidingInBar: {
    id: '4LYPTG',
    defaultMessage:
      '{count, plural, one {Raiding {name} with # viewer} other {Raiding {name} with # viewers}}',
  },
  waiting: {
    id: 'Raid.waiting',
    defaultMessage:
      '{count, plural, one {<b># viewer</b> is waiting to raid <b>{name}</b>.} other {<b># viewers</b> are waiting to raid <b>{name}</b>.}}',
  },
  ready: {
    id: 'Raid.ready',
    defaultMessage:
      '{count, plural, one {<b># viewer</b> is ready to raid <b>{name}</b> now.} other {<b># viewers</b> are ready to raid <b>{name}</b> now.}}',
  },
  // A button: takes part.
  join: { id: 'Raid.join', defaultMessage: 'Join' },
  joinLabel: { id: 'Raid.joinLabel', defaultMessage: 'Join raid' },
  leave: { id: 'Raid.leave', defaultMessage: 'Leave' },
  leaveLabel: { id: 'Raid.leaveLabel', defaultMessage: 'Leave raid' },
  joinedHint: { id: 'Raid.joinedHint', defaultMessage: "You''ll be taken to {name} when the raid starts." },
  leftHint: {
    id: 'Raid.leftHint',
    defaultMessage: "You''re staying here. Join to go to {name} with everyone.",
  },
  cancel: { id: 'Raid.cancel', defaultMessage: 'Cancel' },
  go: { id: 'Raid.go', defaultMessage: 'Raid Now' },
  logIn: { id: 'Raid.logIn', defaultMessage: 'Log in to join the raid.' },
  updateFailed: {
    id: 'Raid.updateFailed',
    defaultMessage: "Couldn''t update your raid status. Please try again.",
  },
  cancelFailed: { id: 'Raid.cancelFailed', defaultMessage: "Couldn''t cancel the raid. Please try again." },
  goFailed: { id: 'Raid.goFailed', defaultMessage: "Couldn''t start the raid. Please try again." },
});

/** The most raids to remember. They last minutes. */
const MAX_LEFT = 100;

/** The ids of the raids that the viewer has left. */
export const raidsLeft = createViewerStorageKey<Record<string, boolean>>('raidsLeft', {}, isRecord);

export const hasLeftRaid = (viewerId: ViewerId, raidID: string): boolean =>
  getStorageValue(raidsLeft.of(viewerId))[raidID] === true;

/** Whether the service has the viewer in a raid, once they have chosen. A choice that fails gives way to it. */
const savedChoices = createViewerKeyedMap<boolean>();

/** Joins a raid or leaves it. */
export function changeParticipation(client: ApolloClient, raidID: string, isJoined: boolean) {
  const variables = { input: { raidID } };
  return saveLatest<RefusablePayload>({
    subject: `raid/${raidID}`,
    value: isJoined,
    async send() {
      const answer = isJoined
        ? (await client.mutate({ mutation: JOIN_RAID_MUTATION, variables })).data?.joinRaid
        : (await client.mutate({ mutation: LEAVE_RAID_MUTATION, variables })).data?.leaveRaid;
      if (answer) savedChoices.set(raidID, isJoined);
      return answer && {};
    },
  });
}

/** The state and the press of the Join or Leave button. A signed-in viewer is in a raid until they leave it. */
export function useRaidParticipation(raid: RaidIds & { targetDisplayName: string; isGoing?: boolean }) {
  const { raidID, targetDisplayName: name, isGoing } = raid;
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const track = useRaidTracking(raid);
  const isLoggedIn = usePlatformOrNull()?.session.isLoggedIn === true;
  const { value: left, changeValue } = useViewerStorage(raidsLeft);
  const isJoined = isLoggedIn && left[raidID] !== true;

  function storeJoined(isJoined: boolean): void {
    changeValue((left) => {
      const { [raidID]: _entry, ...others } = left;
      return isJoined ? others : withNewest(left, raidID, true, MAX_LEFT);
    });
  }

  /** The choice is stored at once. While the raid is announced, a failure takes it back and tells the viewer. */
  async function toggle(): Promise<void> {
    if (!isLoggedIn) {
      addSnackbar({ type: 'info', message: intl.formatMessage(raidMessages.logIn), fullWidth: true });
      return;
    }
    track(isJoined ? 'raid_prompt_leave' : 'raid_prompt_join');
    savedChoices.set(raidID, savedChoices.get(raidID) ?? isJoined);
    storeJoined(!isJoined);
    const outcome = await changeParticipation(client, raidID, !isJoined);
    if (outcome.status === 'replaced') return;
    // A raid that is going may be over for the service. It is the app that moves the viewer, and it minds the stored choice.
    if (outcome.status === 'done' || isGoing) {
      // For the eye, the button says it.
      const hint = isJoined ? raidMessages.leftHint : raidMessages.joinedHint;
      accessibility().announce(intl.formatMessage(hint, { name }));
      return;
    }
    storeJoined(savedChoices.get(raidID) ?? isJoined);
    if (isFailure(outcome))
      addSnackbar({ type: 'error', message: intl.formatMessage(raidMessages.updateFailed), fullWidth: true });
  }

  return { isJoined, toggle };
}

type Payload = { error?: { code?: string | null } | null } | null | undefined;

/**
 * What a raid's creator can do. `go` and `cancel` resolve with whether they succeeded, and run one at a time.
 * `seenAtMs` is when the raid's first message arrived.
 */
export function useRaidCreatorActions(raid: RaidIds & { raidCreatedAt?: number }, seenAtMs: number) {
  const client = useApolloClient();
  const intl = useIntl();
  const track = useRaidTracking(raid);
  const { spend, isSpending } = useSpendOnce({ scope: `raid-prompt/${raid.raidID}` });
  const { secondsRemaining } = useTimeoutCountdown(creatorReadyAt(raid.raidCreatedAt, seenAtMs));
  const variables = { input: { sourceID: raid.sourceChannelID } };

  async function run(
    event: string,
    ending: 'GONE' | 'CANCELED',
    failure: MessageDescriptor,
    send: () => Promise<Payload>,
  ): Promise<boolean> {
    const tell = beginOutcomeNotice();
    const { status } = await spend({ key: event, send });
    const isDone = status === 'done' || (status === 'unknown' && (await hasRaidEnded(client, raid, ending)));
    if (isDone) track(event);
    else if (status !== 'busy' && status !== 'declined')
      tell({ type: 'error', message: intl.formatMessage(failure), fullWidth: true });
    return isDone;
  }

  return {
    /** The raid can go once this is 0. */
    waitingSeconds: secondsRemaining,
    isBusy: isSpending,
    go: () =>
      run('raid_prompt_go', 'GONE', raidMessages.goFailed, async () => {
        const { data } = await client.mutate({ mutation: GO_RAID_MUTATION, variables });
        return data?.goRaid;
      }),
    cancel: () =>
      run('raid_prompt_cancel', 'CANCELED', raidMessages.cancelFailed, async () => {
        const { data } = await client.mutate({ mutation: CANCEL_RAID_MUTATION, variables });
        return data?.cancelRaid;
      }),
  };
}
