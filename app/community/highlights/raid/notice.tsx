import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { isRaid, useHighlightSelector } from '../store';
import { raidMessages, useRaidParticipation } from './actions';
import type { RaidHighlightPayload } from './model';

/** Tells where a raid takes the viewer, and lets them stay. Mount it where the raid's card can't be seen. */
export function RaidNotice() {
  const raid = useHighlightSelector(({ highlights }) => highlights.find(isRaid))?.event.payload as
    | RaidHighlightPayload
    | undefined;
  const isCreator = useChannel().viewer.id === raid?.creatorID;
  return raid && !isCreator && <Notice key={`${raid.raidID} ${raid.isGoing}`} raid={raid} />;
}

function Notice({ raid }: { raid: RaidHighlightPayload }): null {
  const { isJoined, toggle } = useRaidParticipation(raid);
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const latest = useLatestRef({ raid, toggle, intl: useIntl() });
  useEffect(() => {
    if (!isJoined) return;
    const { raid, intl } = latest.current;
    const values = { name: raid.targetDisplayName, count: raid.viewerCount };
    const id = addSnackbar({
      type: 'info',
      message: intl.formatMessage(raidMessages.raidingInBar, values),
      action: {
        label: intl.formatMessage(raidMessages.leave),
        onPress: () => void latest.current.toggle(),
      },
    });
    return () => removeSnackbar(id);
  }, [isJoined, latest, addSnackbar, removeSnackbar]);
  return null;
}
