import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { isRecord, usePlatformOrNull } from '#app/platform';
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

/** Joins or leaves a raid. The choice is stored at once; a failure takes it back and tells the viewer. */
export function useRaidMembership(): (raidID: string, isJoined: boolean) => Promise<void> {
  const client = useApolloClient();
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  return async (raidID, isJoined) => {
    storeJoined(raidID, isJoined);
    const variables = { input: { raidID } };
    const request = isJoined
      ? client.mutate({ mutation: JOIN_RAID_MUTATION, variables }).then(({ data }) => data?.joinRaid)
      : client.mutate({ mutation: LEAVE_RAID_MUTATION, variables }).then(({ data }) => data?.leaveRaid);
    if (await request.catch(() => null)) return;
    storeJoined(raidID, !isJoined);
    addSnackbar({ type: 'error', message: intl.formatMessage(raidMessages.updateFailed), fullWidth: true });
  };
}

/** The raids with a press in flight. Outside React, because the button may remount before the response. */
const pendingRaids = new Set<string>();

/** The state and the press of the Join or Leave button. A signed-in viewer is in a raid until they leave it. */
export function useRaidParticipation(raid: RaidIds) {
  const { raidID } = raid;
  const intl = useIntl();
  const { addSnackbar } = useSnackbar();
  const setJoined = useRaidMembership();
  const track = useRaidTracking(raid);
  const isLoggedIn = usePlatformOrNull()?.session.isLoggedIn === true;
  const left = useStorage(raidsLeft).value;
  const isJoined = isLoggedIn && left[raidID] !== true;

  async function toggle(): Promise<void> {
    if (!isLoggedIn) {
      addSnackbar({ type: 'info', message: intl.formatMessage(raidMessages.logIn), fullWidth: true });
      return;
    }
    if (pendingRaids.has(raidID)) return;
    pendingRaids.add(raidID);
    track(isJoined ? 'raid_prompt_leave' : 'raid_prompt_join');
    await setJoined(raidID, !isJoined);
    pendingRaids.delete(raidID);
  }

  return { isJoined, toggle };
}
