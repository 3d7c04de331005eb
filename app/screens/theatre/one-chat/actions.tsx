/*
 * Turns the callbacks it is given into a row of round-trip choices: two ordered lists, one for
 * chatting and one for supporting the channel, are joined, stripped of entries without a handler
 * and cut to `limit`. What remains is rendered as buttons whose name picks the label and test id.
 * Channel features and the viewer's relation to the channel decide which handlers survive.
 */
import { useIntl } from 'react-intl';
import { useChatSelector } from '#app/chat';
import {
  commonColors,
  DoubleTapShield,
  IconChannelPoints,
  IconEmoticonsAll,
  IconFollowHollow,
  IconGift,
  IconStarHollow,
  IconWhisper,
  IconZibs,
} from '#app/components';
import { useOverlayFollowAction } from '#app/follow/button';
import { useChannel } from '#app/theatre-session';
import { useChatInputData } from '../chat/input-data';
import { useViewerBanSignals } from '../chat/restrictions';
import { useTheatreChatCoordinationContext } from '../chat/room';
import { messages } from './messages';
import { OverlayButton } from './overlay-button';

/** The actions that the overlay offers. Each has a button while it is given. */
export interface FeatureActions {
  /**
   * The only required action, so `send` heads the row for any `limit` above 0.
   */
  onSendChat(): void;
  onEnterEmotes?(): void;
  onEnterZibs?(): void;
  onEnterPoints?(): void;
  onSubscribe?(): void;
  onUpgrade?(): void;
  onGift?(): void;
}

interface OverlayActionsProps extends FeatureActions {
  /** The most buttons that may lie over the picture. Default: all. */
  limit?: number;
  /** Whether the channel's details show, which have buttons to follow and to support it. */
  hasDetails: boolean;
  isExpanded: boolean;
  backgroundColor: string;
}

/** The overlay's action buttons. Most of them come and go with the player's controls. */
export function OverlayActions(props: OverlayActionsProps) {
  const { limit, hasDetails, isExpanded, backgroundColor, ...actions } = props;
  const { formatMessage } = useIntl();
  const { id: channelId, login, displayName, isLive, viewer, requireLogin } = useChannel();
  // A suspended viewer still sees the points button, but disabled; only a channel without points,
  // or a missing `onEnterPoints`, removes it.
  const isBanned = useChatSelector(useTheatreChatCoordinationContext().chatStore, (state) => state.suspended);
  const hasPoints = useChatInputData((data) => data.pointsEnabled);
  const hasZibs = useChatInputData((data) => data.zibsEnabled);
  const { pointsDisabled } = useViewerBanSignals({
    channelLogin: login,
    channelID: channelId,
    currentUserID: viewer.id,
    isLive,
  });
  // Called on every render, as hooks must be, even when `canFollow` then discards the result.
  const follow = useOverlayFollowAction({
    channelId,
    channelDisplayName: displayName,
    isLive,
    isExpanded,
    onRequireLogin: requireLogin,
  });
  // No follow button while the channel's id is unknown, on the viewer's own channel, or once they
  // follow it.
  const canFollow = channelId !== undefined && channelId !== viewer.id && !viewer.isFollowing;
  // `as const` keeps the names as literals, so that `messages[name]` is checked by the compiler.
  // The order here is also the priority when space is short.
  const chatting = [
    ['send', IconWhisper, actions.onSendChat],
    ['emotes', IconEmoticonsAll, actions.onEnterEmotes],
    ['zibs', IconZibs, hasZibs ? actions.onEnterZibs : undefined],
    ['points', IconChannelPoints, hasPoints ? actions.onEnterPoints : undefined],
  ] as const;
  const support = [
    ['follow', IconFollowHollow, canFollow ? follow : undefined],
    ['subscribe', IconStarHollow, actions.onSubscribe],
    ['upgrade', IconStarHollow, actions.onUpgrade],
    ['gift', IconGift, actions.onGift],
  ] as const;
  // Filtering comes before cutting, so an absent action takes no place. With zibs, points and
  // `onUpgrade` but no emotes, a `limit` of 2 leaves `send` and `zibs`; an undefined `limit` keeps
  // all.
  const offered = [...chatting, ...(hasDetails ? [] : support)]
    .filter(([, , onPress]) => onPress)
    .slice(0, limit);
  return (
    <>
      {offered.map(([name, Icon, onPress]) => (
        <OverlayButton
          key={name}
          icon={<Icon size={22} fillColor={commonColors.white} />}
          accessibilityLabel={formatMessage(messages[name])}
          onPress={() => onPress?.()}
          backgroundColor={backgroundColor}
          disabled={name === 'points' && (isBanned || pointsDisabled)}
          testID={`one-chat-${name}`}
        />
      ))}
      {/* Once followed, "Subscribe" takes the place of "Follow". */}
      <DoubleTapShield content={viewer.isFollowing} />
    </>
  );
}
