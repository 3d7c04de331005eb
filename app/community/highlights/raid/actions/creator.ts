import { useApolloClient } from '@apollo/client/react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { useSnackbar, useTimeoutCountdown } from '#app/components';
import { useSpendOnce } from '#app/platform';
import {
  CANCEL_RAID_MUTATION,
  creatorReadyAt,
  GO_RAID_MUTATION,
  type RaidIds,
  useRaidTracking,
} from '../model';
import { raidMessages } from './messages';

type Payload = { error?: { code?: string | null } | null } | null | undefined;

/**
 * What a raid's creator can do. `go` and `cancel` resolve with whether they succeeded, and run one at a time.
 * `seenAtMs` is when the raid's first message arrived.
 */
export function useRaidCreatorActions(raid: RaidIds & { raidCreatedAt?: number }, seenAtMs: number) {
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const track = useRaidTracking(raid);
  const { spend, isSpending } = useSpendOnce({ scope: `raid-prompt/${raid.raidID}` });
  const { secondsRemaining } = useTimeoutCountdown(creatorReadyAt(raid.raidCreatedAt, seenAtMs));
  const variables = { input: { sourceID: raid.sourceChannelID } };

  async function run(
    event: string,
    failure: MessageDescriptor,
    send: () => Promise<Payload>,
  ): Promise<boolean> {
    const { status } = await spend({ key: event, send });
    if (status === 'done') track(event);
    else if (status !== 'busy')
      addSnackbar({ type: 'error', message: intl.formatMessage(failure), fullWidth: true });
    return status === 'done';
  }

  return {
    /** The raid can go once this is 0. */
    waitingSeconds: secondsRemaining,
    isBusy: isSpending,
    go: () =>
      run('raid_prompt_go', raidMessages.goFailed, async () => {
        const { data } = await client.mutate({ mutation: GO_RAID_MUTATION, variables });
        return data?.goRaid;
      }),
    cancel: () =>
      run('raid_prompt_cancel', raidMessages.cancelFailed, async () => {
        const { data } = await client.mutate({ mutation: CANCEL_RAID_MUTATION, variables });
        return data?.cancelRaid;
      }),
  };
}
