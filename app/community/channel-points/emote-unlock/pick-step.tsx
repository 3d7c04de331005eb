import { useIntl } from 'react-intl';
import { defineMessages, LoadingSpinner, loadFailureMessages } from '#app/components';
import { noop } from '#app/platform';
import { RewardCenterCTA, RewardCenterErrorMessage } from '../reward-center';
import { ChosenSelectBody } from './choices';
import { EmoteUnlockEmptyState, type EmptyStateActions } from './empty-states';
import {
  buildChosenEmoteOptions,
  buildModifiableEmoteGroups,
  type EmoteUnlockOption,
  emptyStateOf,
  type ModifiableEmoteGroup,
  type ModifiedEmoteOption,
} from './options';
import { useEmoteUnlockQuery } from './query';

const messages = defineMessages({
  failed: { id: 'EmoteUnlock.loadFailed', defaultMessage: "The emotes didn't load." },
});

interface PickProps {
  description: string;
  /** Called with the picked emote. `modifications` are the picked variant and its siblings. */
  onPick(option: EmoteUnlockOption, modifications?: ModifiedEmoteOption[]): void;
}

/** Picks a base emote. The confirm step then starts on its first modification that the viewer lacks. */
function ModifyEmoteView({ description, groups, onPick }: PickProps & { groups: ModifiableEmoteGroup[] }) {
  function pickBase({ id }: EmoteUnlockOption): void {
    const modifications = groups.find(({ base }) => base.id === id)?.modifications;
    const first = modifications?.find(({ owned }) => !owned);
    if (first) onPick(first, modifications);
  }
  return (
    <ChosenSelectBody description={description} emotes={groups.map(({ base }) => base)} onSelect={pickBase} />
  );
}

/** Fetches what can be unlocked each time it mounts, and shows the choices or an empty state. */
export function PickStep({
  description,
  isModified,
  onPick,
  ...actions
}: PickProps & EmptyStateActions & { isModified: boolean }) {
  const { formatMessage } = useIntl();
  const { data, loading, refetch } = useEmoteUnlockQuery();
  if (loading) {
    return (
      <RewardCenterCTA testID="emote-unlock-loading">
        <LoadingSpinner />
      </RewardCenterCTA>
    );
  }
  if (!data) {
    return (
      <RewardCenterCTA>
        <RewardCenterErrorMessage
          message={formatMessage(messages.failed)}
          retryLinkText={formatMessage(loadFailureMessages.retry)}
          onTryAgain={() => void refetch().catch(noop)}
          testID="emote-unlock-load-error"
        />
      </RewardCenterCTA>
    );
  }
  const emptyState = emptyStateOf(data, isModified);
  if (emptyState) return <EmoteUnlockEmptyState state={emptyState} isModified={isModified} {...actions} />;
  if (isModified)
    return (
      <ModifyEmoteView description={description} groups={buildModifiableEmoteGroups(data)} onPick={onPick} />
    );
  return (
    <ChosenSelectBody description={description} emotes={buildChosenEmoteOptions(data)} onSelect={onPick} />
  );
}
