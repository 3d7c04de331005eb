import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import { defineMessages, formatDigitalDuration, useTimeoutCountdown } from '#app/components';
import { type TheatreLayoutMode, useChannel } from '#app/theatre-session';
import { activeAccountRestriction, roomModeBlocksInput } from '../restrictions';
import { ChatModeTray, useChatModeTrayController, useComposerHint } from '../restrictions/mode-tray';
import type { ChatRestrictions } from '../restrictions/sheet';

/** Waits longer than this are counted by the minute. */
const COARSE_ABOVE_SECONDS = 300;
/** The narrowest window in which the field can show a ban's long text. */
const LONG_BAN_MIN_WIDTH = 480;

const messages = defineMessages({
  wait: { id: 'ChatRestriction.wait', defaultMessage: 'You can chat in {time}' },
});

/** When a timeout ends, or the viewer will have followed for long enough. */
function waitEndsAtMs(state: ChatRestrictions): number | null {
  const { activeStrike, restrictions, followedAtMs, followSecondsRemaining } = state;
  if (activeStrike) return activeStrike.endsAtMs;
  const isWaiting = followSecondsRemaining && restrictions.enforcedRoomModes.has('FOLLOWERS_ONLY');
  return isWaiting && followedAtMs ? followedAtMs + (restrictions.followerOnlyMinutes ?? 0) * 60_000 : null;
}

interface ComposerSituation {
  layoutMode: TheatreLayoutMode;
  skipSubsOnly: boolean;
  bannerFill?: string;
}

/** What the viewer's restrictions change about the composer. */
export function useComposerRestriction(
  state: ChatRestrictions,
  { layoutMode, skipSubsOnly, bannerFill }: ComposerSituation,
) {
  const { activeStrike, restrictions, accountReasons, followSecondsRemaining } = state;
  const channel = useChannel();
  const intl = useIntl();
  const { width } = useWindowDimensions();
  const { tray, copyContext, onPressBanner } = useChatModeTrayController({
    restrictions,
    accountReasons,
    followSecondsRemaining,
    skipSubsOnly,
    channelLogin: channel.login,
    channelID: channel.id,
    channelDisplayName: channel.displayName,
    openSheet: state.sheet.open,
  });
  const { placeholder, banner } = useComposerHint(
    activeStrike?.type,
    // Over the video a banner would stay when the composer hides with the controls.
    {
      inComposer: layoutMode === 'landscape-one-chat',
      shortBan: layoutMode !== 'portrait' || width < LONG_BAN_MIN_WIDTH,
    },
    tray,
    copyContext,
  );

  const { secondsRemaining } = useTimeoutCountdown(waitEndsAtMs(state), {
    coarseAboveSeconds: COARSE_ABOVE_SECONDS,
  });
  function withCountdown(): string {
    const time = formatDigitalDuration(intl.locale, secondsRemaining, { unpaddedLeading: true });
    return placeholder ? `${placeholder} · ${time}` : intl.formatMessage(messages.wait, { time });
  }
  return {
    isBlocked:
      activeStrike !== null ||
      activeAccountRestriction(accountReasons) !== null ||
      roomModeBlocksInput(restrictions, followSecondsRemaining, skipSubsOnly),
    hint: secondsRemaining > 0 ? withCountdown() : placeholder,
    modeTray: banner && (
      <ChatModeTray
        tray={banner}
        copyContext={copyContext}
        onPress={onPressBanner}
        backgroundColor={bannerFill}
      />
    ),
  };
}
