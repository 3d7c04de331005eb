import { createRef, type Ref, useEffect, useImperativeHandle } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { type RewardOption, rewardDescription } from '#app/community/channel-points';
import {
  isSubsOnlyBypass,
  priceOf,
  RequirementsChangedNotice,
  RewardPicture,
  Shortfall,
  useCustomPowerUpsDisclaimer,
  useInputReward,
  useRewardAvailability,
} from '#app/community/channel-points/redemption';
import {
  CurrencyIcon,
  CustomPowerUpsDisclaimer,
  RewardCenterErrorMessage,
} from '#app/community/channel-points/reward-center';
import { CoreText, formatDuration, formatWholeNumber, spacing } from '#app/components';
import { clock, useAnnouncement } from '#app/platform';
import { type MessageTray, useChatHandle } from '#app/theatre-session';
import { ShareTray } from '../shares';
import { useAllRewards, useBalances, useRedemptionCounts, useRewardEligibility } from './use-rewards';

const styles = StyleSheet.create({
  body: { gap: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  prompt: { flex: 1 },
});

type Submit = ReturnType<typeof useInputReward>['submitInputReward'];

interface CustomRewardComposerProps {
  selected: RewardOption;
  viewId: string;
  openedAt: number;
  ref: Ref<Submit>;
}

/** Stands above the text field while the viewer writes a reward's text. */
function CustomRewardComposer({ selected, viewId, openedAt, ref }: CustomRewardComposerProps) {
  const intl = useIntl();
  const { focusComposer } = useChatHandle();
  const balances = useBalances();
  const liveReward = useAllRewards().find(({ id }) => id === selected.id);
  const redemptions = useRedemptionCounts().get(selected.id) ?? 0;
  const { obstacle, cooldownSeconds } = useRewardAvailability(
    liveReward,
    redemptions,
    useRewardEligibility(),
  );
  useAnnouncement(obstacle?.message);
  const needsDisclaimer = useCustomPowerUpsDisclaimer();
  const { reward, warning, requirementsChanged, acceptChange, submitInputReward } = useInputReward({
    selected,
    liveReward,
    zibsBalance: balances.zibsBalance,
    obstacle,
    viewId,
    openedAt,
  });
  useImperativeHandle(ref, () => submitInputReward);
  useEffect(() => focusComposer(), [focusComposer]);

  const price = priceOf(reward, balances);
  return (
    <ShareTray
      title={reward.title}
      icon={
        <RewardPicture
          imageURL={reward.imageURL}
          backgroundColor={reward.backgroundColor}
          size={28}
          imageSize={18}
          borderRadius={4}
        />
      }
      testID="custom-reward-composer"
    >
      <View style={styles.body}>
        {requirementsChanged && <RequirementsChangedNotice onAccept={acceptChange} />}
        {warning && !requirementsChanged && <RewardCenterErrorMessage message={warning} />}
        <View style={styles.row}>
          <View style={styles.prompt}>
            <CoreText type="caption" color="alt-2">
              {rewardDescription(intl, reward)}
            </CoreText>
          </View>
          <CurrencyIcon currency={price.currency} pointsImageURL={balances.pointsImageURL} size={14} />
          <CoreText bold>{formatWholeNumber(intl, price.cost)}</CoreText>
        </View>
        {obstacle ? (
          <CoreText type="caption" color="error" textAlign="center">
            {obstacle.message}
            {obstacle.kind === 'cooldown' && ` ${formatDuration(intl, cooldownSeconds)}`}
          </CoreText>
        ) : (
          <Shortfall {...price} pointsName={balances.pointsName} />
        )}
        {needsDisclaimer(reward) && <CustomPowerUpsDisclaimer />}
      </View>
    </ShareTray>
  );
}

/** The message tray that spends the composer's next send on a reward. */
export function createRewardComposer(reward: RewardOption, viewId: string): MessageTray {
  const submit = createRef<Submit>();
  const opening = { selected: reward, viewId, openedAt: clock().now() };
  return {
    kind: 'reward',
    bypassesSubsOnly: isSubsOnlyBypass(reward),
    content: <CustomRewardComposer key={`${viewId}:${reward.id}`} ref={submit} {...opening} />,
    onSend: async (text) => (await submit.current?.(text)) ?? false,
  };
}
