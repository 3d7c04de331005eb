import { useIntl } from 'react-intl';
import { Button, type ButtonProps, defineMessages, spacing } from '#app/components';
import type { Collaborator } from '../guests';
import { AvatarLineup } from './avatar-lineup';

const messages = defineMessages({
  // The faces of the other channels follow each of these three labels.
  liveWith: { id: 'CohostButton.liveWith', defaultMessage: 'Live With' },
  allSharing: { id: 'CohostButton.allSharing', defaultMessage: 'Live and Sharing Chat With' },
  someSharing: { id: 'CohostButton.someSharing', defaultMessage: 'Sharing Chat With' },
  label: { id: 'CohostButton.label', defaultMessage: 'Tap to see who {displayName} is collaborating with' },
});

const MAX_AVATARS = 3;
const AVATAR_SIZE = 24;

interface CohostButtonProps extends Pick<ButtonProps, 'size' | 'onPress'> {
  channelDisplayName: string;
  /** The members besides the channel itself. */
  others: readonly NonNullable<NonNullable<Collaborator>['user']>[];
  sharedChatParticipantIDs: readonly string[];
}

/** Shows who the channel is live with, or shares its chat with. */
export function CohostButton(props: CohostButtonProps) {
  const { channelDisplayName, others, sharedChatParticipantIDs, ...button } = props;
  const { formatMessage } = useIntl();
  const sharing = others.filter(({ id }) => sharedChatParticipantIDs.includes(id));
  const isSharing = sharing.length > 0;
  const sharingLabel = sharing.length === others.length ? messages.allSharing : messages.someSharing;
  return (
    <Button
      {...button}
      variant="secondary"
      iconGap={spacing.s0100}
      accessibilityLabel={formatMessage(messages.label, { displayName: channelDisplayName })}
      labelReplacesText
      trailing={
        <AvatarLineup users={(isSharing ? sharing : others).slice(0, MAX_AVATARS)} size={AVATAR_SIZE} />
      }
      testID="collaboration-cohost-button"
    >
      {formatMessage(isSharing ? sharingLabel : messages.liveWith)}
    </Button>
  );
}
