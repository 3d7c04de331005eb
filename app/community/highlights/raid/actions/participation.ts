import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { isRecord, usePlatformOrNull, useSpendOnce } from '#app/platform';
import { createStorageKey, getStorageValue, setStorageValue, useStorage } from '#app/storage';
import { JOIN_RAID_MUTATION, LEAVE_RAID_MUTATION, type RaidIds, useRaidTracking } from '../model';
import { raidMessages } from './messages';

/** The ids of the raids that the viewer has left. */
export const raidsLeft = createStorageKey<Record<string, boolean>>('raidsLeft', {}, isRecord);

export const hasLeftRaid = (raidID: string): boolean => getStorageValue(raidsLeft)[raidID] === true;

function storeJoined(raidID: string, isJoined: boolean): void {
  const { [raidID]: _entry, ...others } = getStorageValue(raidsLeft);
  setStorageValue(raidsLeft, isJoined ? others : { ...others, [raidID]: true });
}

/** The state and the press of the Join or Leave button. A signed-in viewer is in a raid until they leave it. */
export function useRaidParticipation(raid: RaidIds) {
  const { raidID } = raid;
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const track = useRaidTracking(raid);
  const { spend } = useSpendOnce({ scope: `raid/${raidID}` });
  const isLoggedIn = usePlatformOrNull()?.session.isLoggedIn === true;
  const left = useStorage(raidsLeft).value;
  const isJoined = isLoggedIn && left[raidID] !== true;

  /** The choice is stored at once. A failure takes it back and tells the viewer. */
  async function toggle(): Promise<void> {
    if (!isLoggedIn) {
      addSnackbar({ type: 'info', message: intl.formatMessage(raidMessages.logIn), fullWidth: true });
      return;
    }
    const variables = { input: { raidID } };
    const { status } = await spend({
      key: isJoined ? 'leave' : 'join',
      async send() {
        track(isJoined ? 'raid_prompt_leave' : 'raid_prompt_join');
        storeJoined(raidID, !isJoined);
        const answer = isJoined
          ? (await client.mutate({ mutation: LEAVE_RAID_MUTATION, variables })).data?.leaveRaid
          : (await client.mutate({ mutation: JOIN_RAID_MUTATION, variables })).data?.joinRaid;
        return answer && { error: null };
      },
    });
    if (status === 'busy' || status === 'done') return;
    storeJoined(raidID, isJoined);
    addSnackbar({ type: 'error', message: intl.formatMessage(raidMessages.updateFailed), fullWidth: true });
  }

  return { isJoined, toggle };
}
