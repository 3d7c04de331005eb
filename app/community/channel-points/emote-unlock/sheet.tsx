import { useIntl } from 'react-intl';
import { useDeferUntilClosed } from '#app/components';
import { BalanceFooter, type PointsWallet, RewardCenterSheet } from '../reward-center';
import { rewardDescription } from '../texts';
import { ChosenCheckoutBody } from './checkout-body';
import { ModifierChoices } from './choices';
import { PickStep } from './pick-step';
import { EmoteUnlockSuccessBody } from './success-body';
import { type EmoteUnlock, isModifiedUnlock } from './use-emote-unlock';

interface EmoteUnlockSheetProps {
  unlock: EmoteUnlock;
  points: PointsWallet;
  /** Called once the sheet has closed, as is `onOpenEmotePicker`. Missing while there is no text field to share in. */
  onShare?(token: string): void;
  onOpenEmotePicker?(): void;
}

/** Picks, confirms and celebrates a chosen or modified emote. */
export function EmoteUnlockSheet({ unlock, points, onShare, onOpenEmotePicker }: EmoteUnlockSheetProps) {
  const { flow, submitting, close } = unlock;
  const intl = useIntl();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: flow?.isOpen ?? false, onClose: close });
  if (!flow) return null;
  const { reward, picked, unlockedEmote } = flow;
  const isModified = isModifiedUnlock(reward);
  return (
    <RewardCenterSheet
      visible={flow.isOpen}
      title={reward.title}
      onClose={close}
      onClosed={onClosed}
      onBack={picked && !submitting ? unlock.back : undefined}
      testID="emote-unlock-sheet"
    >
      {!picked && (
        <PickStep
          key={flow.selectionId}
          description={rewardDescription(intl, reward) ?? ''}
          isModified={isModified}
          onPick={unlock.pick}
          onDismiss={close}
          onOpenEmotePicker={onOpenEmotePicker && (() => deferUntilClosed(onOpenEmotePicker))}
        />
      )}
      {picked && !unlockedEmote && (
        <ChosenCheckoutBody
          selectedEmote={picked.option}
          cost={reward.cost}
          points={points}
          submitting={submitting}
          errorMessage={flow.error ?? null}
          requirementsChanged={unlock.requirementsChanged}
          onTryAgain={unlock.tryAgain}
          onConfirm={() => void unlock.confirm()}
        >
          {picked.modifications && (
            <ModifierChoices
              modifications={picked.modifications}
              selectedId={picked.option.id}
              onSelect={unlock.pick}
            />
          )}
        </ChosenCheckoutBody>
      )}
      {unlockedEmote && (
        <EmoteUnlockSuccessBody
          emote={unlockedEmote}
          modified={isModified}
          onShare={onShare && (() => deferUntilClosed(() => onShare(unlockedEmote.token)))}
        />
      )}
      <BalanceFooter {...points} testID="emote-unlock-balance" />
    </RewardCenterSheet>
  );
}
