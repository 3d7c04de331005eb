import { useEffect, useState } from 'react';
import { hostNavigation } from '#app/host';
import { CollaborationDiscoverySheet, useCollaborationSheetUsers } from '#app/screens/shared/collaboration';
import { useCollaboratorListTracking } from '#app/screens/shared/collaboration/guests';
import { useChannel, useTheatreSelector } from '#app/theatre-session';
import { useOpenChannel } from './use-open-channel';

/** The channel's guests. Closes when their group ends. */
export function TheatreCollaborationSheet() {
  const { id, isLive } = useChannel();
  const isOpen = useTheatreSelector((state) => state.collaborationOpen);
  const setOpen = useTheatreSelector((state) => state.setCollaborationOpen);
  const openChannel = useOpenChannel();
  const { rowPressed } = useCollaboratorListTracking();
  const users = useCollaborationSheetUsers(id, isOpen && isLive);
  const isEmpty = users.length === 0;

  // The last members stay while the sheet slides away.
  const [shownUsers, setShownUsers] = useState(users);
  if (!isEmpty && users !== shownUsers) setShownUsers(users);
  useEffect(() => {
    if (isOpen && isEmpty) setOpen(false);
  }, [isOpen, isEmpty, setOpen]);

  return (
    <CollaborationDiscoverySheet
      visible={isOpen}
      users={shownUsers}
      onClose={() => setOpen(false)}
      onOpenChannel={({ id, login, stream }) => {
        rowPressed(id);
        // The theatre of an offline guest would take the place of the stream that plays.
        if (stream || !hostNavigation.openChannelProfile(login)) openChannel(login);
      }}
    />
  );
}
