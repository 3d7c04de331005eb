import { ChannelPointsButton } from '#app/community/channel-points/button';
import { useWatchStreakPill } from '#app/community/channel-points/streaks';
import { lazyComponent, useDeferUntilClosed, useOpenedOnce } from '#app/components';
import {
  createStorageKey,
  getStorageValue,
  isStorageHydrated,
  useStorage,
  whenStorageSettled,
} from '#app/storage';
import { ErrorBoundary } from '#app/telemetry';
import { channelState, useChannel, useChannelState, useChatHandle } from '#app/theatre-session';
import { useChatInputData } from '../input-data';
import { useTheatreChatCoordinationContext, useTheatreSheetTheme } from '../room';
import type { TrayButtonProps } from './types';

const ChannelPointsFtueSheet = lazyComponent(
  async () => (await import('#app/community/channel-points/first-use')).ChannelPointsFtueSheet,
);

const channelPointsFtueSeen = createStorageKey('channelPointsFtueSeen', false);

/** Whether the introduction is open. It shows only once, so a rotation mustn't end it. */
const introduction = channelState(false);

/** Claims the bonus while one is on offer. Otherwise it opens the points tray, the first time by an introduction. */
export function PointsTrayButton({
  isActive,
  isTrayOpen,
  isTyping,
  isNarrow,
  viewerBanned,
  onPress,
}: TrayButtonProps) {
  const { canSend } = useTheatreChatCoordinationContext();
  const { claimBonus, hasFailed, ...points } = useChatInputData((data) => ({
    // After a failed query the button stays, because the tray offers the retry.
    hidden: !data.pointsEnabled && data.pointsStatus !== 'unavailable',
    hasFailed: data.pointsStatus === 'unavailable',
    pointsName: data.pointsName,
    iconImageURL: data.pointsIconImageURL,
    balance: data.pointsBalance,
    bonusUUID: data.availableClaimID,
    hasClaimError: data.claimError,
    animation: data.pointsAnimation,
    claimBonus: data.claimBonus,
  }));
  const hasClaimable = points.bonusUUID !== null;
  const channel = useChannel();
  const chat = useChatHandle();
  const appTheme = useTheatreSheetTheme();
  const seen = useStorage(channelPointsFtueSeen);
  const [isIntroducing, setIntroducing] = useChannelState(introduction);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({
    show: isIntroducing,
    onClose: () => setIntroducing(false),
  });
  const hasIntroduction = useOpenedOnce(isIntroducing);
  const watchStreakFlash = useWatchStreakPill({
    channelID: channel.id,
    currentUserID: channel.viewer.id,
    isTrayOpen,
    enabled: !points.hidden,
  });

  const isNew = seen.isHydrated && !seen.value && !hasFailed;

  function openFirst(): void {
    const isKnown = isStorageHydrated(channelPointsFtueSeen);
    if (!isKnown || getStorageValue(channelPointsFtueSeen)) {
      onPress();
      return;
    }
    chat.dismissComposerKeyboard();
    seen.setValue(true);
    setIntroducing(true);
  }
  function open(): void {
    if (isActive || hasFailed) onPress();
    else if (seen.isSettled) openFirst();
    // Right after the app's start, it is still being read whether the viewer knows the tray.
    else void whenStorageSettled(channelPointsFtueSeen).then(openFirst);
  }
  return (
    <>
      <ChannelPointsButton
        {...points}
        channelID={channel.id}
        hasClaimable={hasClaimable}
        watchStreakFlash={watchStreakFlash}
        onPressWatchStreak={onPress}
        hideBalance={isNarrow || isTyping || (isTrayOpen && !isActive)}
        claimChestFillsCapsule={isTyping}
        showNewIndicator={isNew && canSend && !viewerBanned}
        isActive={isActive}
        disabled={!canSend || (viewerBanned && !hasClaimable)}
        keepColorWhenDisabled={viewerBanned}
        onPress={hasClaimable ? claimBonus : open}
        testID="chat-tray-button-points"
      />
      {hasIntroduction && (
        <ErrorBoundary name="ChannelPointsFtue" fallback={null}>
          <ChannelPointsFtueSheet
            appTheme={appTheme}
            visible={isIntroducing}
            channelDisplayName={channel.displayName}
            pointsName={points.pointsName}
            onDismiss={() => setIntroducing(false)}
            onClosed={onClosed}
            // The button gets the focus back before the tray opens, which returns it there in turn.
            onGetStarted={() => deferUntilClosed(() => chat.openTray('points'))}
          />
        </ErrorBoundary>
      )}
    </>
  );
}
