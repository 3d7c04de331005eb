import { useMemo } from 'react';
import { CollaborationDiscoverySheet, toCollaborationSheetUser } from '#app/screens/shared/collaboration';
import { useFeedServices } from '../../context';
import type { CollaborationUser } from './collaboration';

interface CollaboratorsSheetProps {
  visible: boolean;
  onClose(): void;
  participants: readonly CollaborationUser[];
}

/** The collaboration sheet of a live card. A follow made here shows on that channel's card too. */
export function CollaboratorsSheet({ participants, ...sheet }: CollaboratorsSheetProps) {
  const { openLiveChannel, follows } = useFeedServices();
  const users = useMemo(() => participants.map(toCollaborationSheetUser), [participants]);
  return (
    <CollaborationDiscoverySheet
      {...sheet}
      users={users}
      onOpenChannel={({ id, login }) => openLiveChannel(login, { channelId: id })}
      onFollowChange={follows.set}
    />
  );
}
