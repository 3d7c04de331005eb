import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { BounceLoop, Button, CoreText, defineMessages } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { RewardCenterCTA } from '../reward-center';
import { HeroEmote } from './hero-emote';
import { type EmptyState, emptyStateOf } from './options';
import { useEmoteUnlockQuery } from './query';

const ALL_OWNED_EMOTE_ID = '426170';
const NO_EMOTES_EMOTE_ID = '28087';

const messages = defineMessages({
  noEmotes: {
    id: 'EmoteUnlock.noEmotes',
    defaultMessage:
      "What?! {streamerName} doesn't have any emotes to unlock. Your points were not used. Try again later.",
  },
  noEmotesNameless: {
    id: 'EmoteUnlock.noEmotesNameless',
    defaultMessage:
      "What?! This streamer doesn't have any emotes to unlock. Your points were not used. Try again later.",
  },
  chosenOwned: {
    id: 'EmoteUnlock.chosenOwned',
    defaultMessage: "You already have {streamerName}'s emotes unlocked! Check them out in your emote picker.",
  },
  chosenOwnedNameless: {
    id: 'EmoteUnlock.chosenOwnedNameless',
    defaultMessage: "You already have this streamer's emotes unlocked! Check them out in your emote picker.",
  },
  modifyOwned: {
    id: 'EmoteUnlock.modifyOwned',
    defaultMessage: "You already have this channel's emotes unlocked! Check them out in your emote picker.",
  },
  openPicker: { id: 'EmoteUnlock.openPicker', defaultMessage: 'Open Emote Picker' },
  dismiss: { id: 'EmoteUnlock.dismiss', defaultMessage: 'Got it!' },
  allOwnedAlt: { id: 'EmoteUnlock.allOwnedAlt', defaultMessage: 'All emotes owned' },
  noEmotesAlt: { id: 'EmoteUnlock.noEmotesAlt', defaultMessage: 'No emotes available' },
});

export interface EmptyStateActions {
  onDismiss(): void;
  onOpenEmotePicker?(): void;
}

function AllEmotesOwnedState({
  message,
  onOpenEmotePicker,
  onDismiss,
}: EmptyStateActions & { message: string }) {
  const { formatMessage } = useIntl();
  const testID = 'emote-unlock-all-owned';
  return (
    <RewardCenterCTA
      message={
        <CoreText color="alt-2" testID={`${testID}-message`}>
          {message}
        </CoreText>
      }
      button={
        <Button
          fullWidth
          size="large"
          onPress={() => (onOpenEmotePicker ?? onDismiss)()}
          testID={`${testID}-open-picker`}
        >
          {formatMessage(messages.openPicker)}
        </Button>
      }
      testID={testID}
    >
      <BounceLoop testID={`${testID}-bounce`}>
        <HeroEmote
          emoteID={ALL_OWNED_EMOTE_ID}
          alt={formatMessage(messages.allOwnedAlt)}
          testID={`${testID}-emote`}
        />
      </BounceLoop>
    </RewardCenterCTA>
  );
}

function NoAvailableEmotesState({ streamerName, onDismiss }: { streamerName: string; onDismiss(): void }) {
  const { formatMessage } = useIntl();
  const testID = 'emote-unlock-no-emotes';
  return (
    <RewardCenterCTA
      message={
        <CoreText color="alt-2" testID={`${testID}-message`}>
          {formatMessage(streamerName ? messages.noEmotes : messages.noEmotesNameless, { streamerName })}
        </CoreText>
      }
      button={
        <Button fullWidth size="large" onPress={() => onDismiss()} testID={`${testID}-dismiss`}>
          {formatMessage(messages.dismiss)}
        </Button>
      }
      testID={testID}
    >
      <HeroEmote
        emoteID={NO_EMOTES_EMOTE_ID}
        alt={formatMessage(messages.noEmotesAlt)}
        testID={`${testID}-emote`}
      />
    </RewardCenterCTA>
  );
}

export function EmoteUnlockEmptyState(props: EmptyStateActions & { state: EmptyState; isModified: boolean }) {
  const { state, isModified, ...actions } = props;
  const { formatMessage } = useIntl();
  const streamerName = useChannel().displayName;
  if (state === 'no-emotes')
    return <NoAvailableEmotesState streamerName={streamerName} onDismiss={actions.onDismiss} />;
  const chosenOwned = streamerName ? messages.chosenOwned : messages.chosenOwnedNameless;
  const message = formatMessage(isModified ? messages.modifyOwned : chosenOwned, { streamerName });
  return <AllEmotesOwnedState message={message} {...actions} />;
}

/** The empty state of a random unlock with nothing to draw from, else null. Refetches each time it is enabled. */
export function useRandomEmoteEmptyState({
  isEnabled,
  ...actions
}: EmptyStateActions & { isEnabled: boolean }): ReactNode {
  const { data, loading } = useEmoteUnlockQuery(!isEnabled);
  const state = isEnabled && !loading && data ? emptyStateOf(data, false) : null;
  return state && <EmoteUnlockEmptyState state={state} isModified={false} {...actions} />;
}
