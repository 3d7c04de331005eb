import { useIntl } from 'react-intl';
import { BounceLoop, Button, CoreText, defineMessages } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { RewardCenterCTA } from '../reward-center';
import { HeroEmote } from './hero-emote';
import type { EmptyState } from './options';

const ALL_OWNED_EMOTE_ID = '426170';
const NO_EMOTES_EMOTE_ID = '28087';

const messages = defineMessages({
  noEmotes: {
    id: 'mpoBlS',
    defaultMessage:
      "What?! {streamerName} doesn't have any emotes to unlock. Your points were not used. Try again later.",
  },
  noEmotesNameless: {
    id: 'pS1UJj',
    defaultMessage:
      "What?! This streamer doesn't have any emotes to unlock. Your points were not used. Try again later.",
  },
  chosenOwned: {
    id: 'dFmFsL',
    defaultMessage: "You already have {streamerName}'s emotes unlocked! Check them out in your emote picker.",
  },
  chosenOwnedNameless: {
    id: 'g0Kei6',
    defaultMessage: "You already have this streamer's emotes unlocked! Check them out in your emote picker.",
  },
  modifyOwned: {
    id: 'TgWYyu',
    defaultMessage: "You already have this channel's emotes unlocked! Check them out in your emote picker.",
  },
  openPicker: { id: 'nQ/9yU', defaultMessage: 'Open Emote Picker' },
  dismiss: { id: 'jexZHa', defaultMessage: 'Got it!' },
  allOwnedAlt: { id: 'DyHjkL', defaultMessage: 'All emotes owned' },
  noEmotesAlt: { id: 'pfN3y6', defaultMessage: 'No emotes available' },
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
