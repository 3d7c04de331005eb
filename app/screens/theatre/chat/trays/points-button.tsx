import { ChannelPointsButton } from '#app/community/channel-points/button';
import { useChannel } from '#app/theatre-session';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext } from '../room';
import type { TrayButtonProps } from './types';

/** Claims the bonus while one is on offer, and otherwise opens the points tray. */
export function PointsTrayButton({ isActive, isTyping, viewerBanned, onPress }: TrayButtonProps) {
  const { canSend } = useTheatreChatCoordinationContext();
  const { claimBonus, ...points } = useChatInputData((data) => ({
    hidden: !data.pointsEnabled,
    pointsName: data.pointsName,
    iconImageURL: data.pointsIconImageURL,
    balance: data.pointsBalance,
    bonusUUID: data.availableClaimID,
    hasClaimError: data.claimError,
    animation: data.pointsAnimation,
    claimBonus: data.claimBonus,
  }));
  const hasClaimable = points.bonusUUID !== null;
  return (
    <ChannelPointsButton
      {...points}
      channelID={useChannel().id}
      hasClaimable={hasClaimable}
      hideBalance={isTyping}
      claimChestFillsCapsule={isTyping}
      isActive={isActive}
      disabled={!canSend || (viewerBanned && !hasClaimable)}
      keepColorWhenDisabled={viewerBanned}
      onPress={hasClaimable ? claimBonus : onPress}
      testID="chat-tray-button-points"
    />
  );
}
