import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { useWindowDimensions } from 'react-native';
import {
  defineMessages,
  formatDigitalDuration,
  formatDuration,
  IconNotificationInfo,
  useTimeoutCountdown,
} from '#app/components';
import { type TheatreLayoutMode, useChannel, useMaybeTheatreSelector } from '#app/theatre-session';
import { type ChatAheadSituation, resolveChatAheadPlacement } from '../input';
import { activeAccountRestriction, roomModeBlocksInput } from '../restrictions';
import { ChatModeTray, useChatModeTrayController, useComposerHint } from '../restrictions/mode-tray';
import type { ChatRestrictions } from '../restrictions/sheet';
import { ChatConnectingTray, ChatLoginRefusedTray, ChatNoticeRow } from '../room';

/** Waits longer than this are counted by the minute, and shown without seconds: a clock would seem to stand still. */
const COARSE_ABOVE_SECONDS = 300;
/** The narrowest window in which the field can show a ban's long text. */
const LONG_BAN_MIN_WIDTH = 480;

const messages = defineMessages({
  wait: { id: 'ChatRestriction.wait', defaultMessage: 'You can chat in {time}' },
  ahead: { id: 'ChatAhead.notice', defaultMessage: 'Chat is live, ahead of your video' },
});

interface ComposerBannerSlotProps {
  disconnectedSettled: boolean;
  viewerBanned: boolean;
  /** Opens the login. Set only while chat refuses the viewer's present one. */
  onLogInAgain?: () => void;
  /** The banner of the room's mode or the viewer's restriction, if one applies. */
  modeTray: ReactNode;
  /** The banner that says chat is ahead of the video. Every other banner comes first. */
  aheadBanner?: ReactNode;
  replyFlowActive: boolean;
  resubShareActive: boolean;
  bannerFill?: string;
}

/** The one banner above the composer. A lost connection comes before the room's mode. */
export function ComposerBannerSlot(props: ComposerBannerSlotProps) {
  // A ban closes the socket on purpose.
  if (props.disconnectedSettled && !props.viewerBanned) {
    return props.onLogInAgain ? (
      <ChatLoginRefusedTray onLogIn={props.onLogInAgain} backgroundColor={props.bannerFill} />
    ) : (
      <ChatConnectingTray backgroundColor={props.bannerFill} />
    );
  }
  return props.replyFlowActive || props.resubShareActive ? null : props.modeTray || props.aheadBanner;
}

/**
 * When a timeout ends, or the viewer will have followed for long enough. The latter only if followers-only mode is what the
 * banner names: where a subscription or a verified phone is asked for, too, that wait doesn't open the field.
 */
function waitEndsAtMs(
  { activeStrike, restrictions, followedAtMs }: ChatRestrictions,
  isFollowNamed: boolean,
): number | null {
  if (activeStrike) return activeStrike.endsAtMs;
  return isFollowNamed && followedAtMs
    ? followedAtMs + (restrictions.followerOnlyMinutes ?? 0) * 60_000
    : null;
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

  const { secondsRemaining } = useTimeoutCountdown(waitEndsAtMs(state, tray?.kind === 'followerOnly'), {
    coarseAboveSeconds: COARSE_ABOVE_SECONDS,
  });
  function withCountdown(): string {
    const time =
      secondsRemaining > COARSE_ABOVE_SECONDS
        ? // Not the next minute: a phone's clock can be some seconds behind, and a wait of 10 minutes would begin with 11.
          formatDuration(intl, Math.round(secondsRemaining / 60) * 60, { largestUnit: 'day', style: 'short' })
        : formatDigitalDuration(intl.locale, secondsRemaining, { unpaddedLeading: true });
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

/** Tells a viewer who has rewound the video that chat hasn't: in a banner, or as the field's placeholder. */
export function useChatAhead({
  bannerFill,
  ...situation
}: Omit<ChatAheadSituation, 'behindLive'> & { bannerFill?: string }) {
  const notice = useIntl().formatMessage(messages.ahead);
  const behindLive = useMaybeTheatreSelector((state) => state.dvrContent !== null, false);
  const placement = resolveChatAheadPlacement({ ...situation, behindLive });
  return {
    placeholder: placement === 'field' ? notice : null,
    banner: placement === 'row' && (
      <ChatNoticeRow
        icon={<IconNotificationInfo size={16} fillColor="textAlt2" />}
        label={notice}
        backgroundColor={bannerFill}
        testID="chat-ahead"
      />
    ),
  };
}
