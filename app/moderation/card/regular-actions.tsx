/*
 * Builds the buttons for what a viewer can do with a chatter, from gifting a subscription to
 * reporting. `RegularActionsView` hands its whole props object to each part, and each part takes
 * the flags and handlers that concern it, so the parts can also be placed singly in another
 * layout. No state is kept here: flags choose between opposite actions such as follow and
 * unfollow, and the caller must pass new flags once an action has taken effect.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  defineMessages,
  IconFollowHollow,
  IconGift,
  IconMention,
  IconReport,
  IconUnheart,
  IconVisibilityHidden,
  IconVisibilityShown,
  IconWhisper,
  spacing,
} from '#app/components';
import { ActionGroup, FullRowAction, RowActionCell } from './action-blocks';

const messages = defineMessages({
  gift: { id: 'ViewerCard.giftSub', defaultMessage: 'Gift a Sub' },
  follow: { id: 'ViewerCard.follow', defaultMessage: 'Follow' },
  unfollow: { id: 'ViewerCard.unfollow', defaultMessage: 'Unfollow' },
  whisper: { id: 'ViewerCard.whisper', defaultMessage: 'Whisper' },
  mention: { id: 'ViewerCard.mention', defaultMessage: 'Mention' },
  block: { id: 'ViewerCard.block', defaultMessage: 'Block' },
  unblock: { id: 'ViewerCard.unblock', defaultMessage: 'Unblock' },
  report: { id: 'ViewerCard.report', defaultMessage: 'Report' },
});

export const sectionStyles = StyleSheet.create({ section: { gap: spacing.s0150 } });

/** An action without a handler is shown disabled. */
export interface RegularActionsProps {
  /**
   * Read by `RegularActionsView` only, which then leaves out the row with gift, follow and
   * whisper. The mention, block and report parts don't look at it.
   */
  isSelf?: boolean;
  /**
   * Undefined counts as not following, so the follow action is the one shown until the state is
   * known.
   */
  isFollowing?: boolean;
  /** True if the user subscribes already, or if the channel is their own: they can't be given a subscription. */
  subActive?: boolean;
  /**
   * Undefined counts as not blocked.
   */
  isBlocked?: boolean;
  onGiftSub?: () => void;
  onFollow?: () => void;
  onUnfollow?: () => void;
  onWhisper?: () => void;
  onMention?: () => void;
  onBlock?: () => void;
  onUnblock?: () => void;
  onReport?: () => void;
  testID: string;
}

/**
 * Disabled for either of two reasons: a subscription isn't possible, or there is no handler. With
 * `subActive` the handler is still passed on, so `disabled` alone holds back the press.
 */
export function GiftCell({ subActive = false, onGiftSub, testID }: RegularActionsProps) {
  return (
    <RowActionCell
      icon={IconGift}
      kind="brand"
      label={useIntl().formatMessage(messages.gift)}
      disabled={subActive || !onGiftSub}
      onPress={onGiftSub}
      testID={`${testID}-gift-sub`}
    />
  );
}

/**
 * Icon, label, handler and test ID switch together with `isFollowing`. With the test ID "card",
 * the button is "card-follow" before and "card-unfollow" after, so a test has to look for the one
 * that fits the state.
 */
export function FollowCell({ isFollowing = false, onFollow, onUnfollow, testID }: RegularActionsProps) {
  // Only the handler for the current state counts: with `isFollowing` true and just `onFollow`
  // given, the cell is disabled.
  const onPress = isFollowing ? onUnfollow : onFollow;
  return (
    <RowActionCell
      icon={isFollowing ? IconUnheart : IconFollowHollow}
      label={useIntl().formatMessage(isFollowing ? messages.unfollow : messages.follow)}
      disabled={!onPress}
      onPress={onPress}
      testID={`${testID}-${isFollowing ? 'unfollow' : 'follow'}`}
    />
  );
}

/**
 * `useIntl` may be called inside the JSX because it runs on each render; behind a condition it
 * would break the rules of hooks.
 */
export const WhisperCell = ({ onWhisper, testID }: Pick<RegularActionsProps, 'onWhisper' | 'testID'>) => (
  <RowActionCell
    icon={IconWhisper}
    label={useIntl().formatMessage(messages.whisper)}
    disabled={!onWhisper}
    onPress={onWhisper}
    testID={`${testID}-whisper`}
  />
);

/** The mention action; renders nothing without its handler. */
export function MentionGroup({ onMention, testID }: Pick<RegularActionsProps, 'onMention' | 'testID'>) {
  const { formatMessage } = useIntl();
  return (
    <ActionGroup direction="column">
      {onMention && (
        <FullRowAction
          icon={IconMention}
          label={formatMessage(messages.mention)}
          onPress={onMention}
          testID={`${testID}-mention`}
        />
      )}
    </ActionGroup>
  );
}

/**
 * Shows one row for both directions, in the manner of `FollowCell`, but keeps the alert style for
 * unblocking as well.
 */
export function BlockRow({
  isBlocked = false,
  onBlock,
  onUnblock,
  testID,
}: Pick<RegularActionsProps, 'isBlocked' | 'onBlock' | 'onUnblock' | 'testID'>) {
  // The opposite handler is no substitute: a blocked user without `onUnblock` gets a disabled row,
  // even if `onBlock` is there.
  const onPress = isBlocked ? onUnblock : onBlock;
  return (
    <FullRowAction
      icon={isBlocked ? IconVisibilityShown : IconVisibilityHidden}
      kind="alert"
      label={useIntl().formatMessage(isBlocked ? messages.unblock : messages.block)}
      disabled={!onPress}
      onPress={onPress}
      testID={`${testID}-${isBlocked ? 'unblock' : 'block'}`}
    />
  );
}

export const ReportRow = ({ onReport, testID }: Pick<RegularActionsProps, 'onReport' | 'testID'>) => (
  <FullRowAction
    icon={IconReport}
    kind="alert"
    label={useIntl().formatMessage(messages.report)}
    disabled={!onReport}
    onPress={onReport}
    testID={`${testID}-report`}
  />
);

/**
 * Both rows keep their place without handlers, merely disabled, unlike the mention row, which
 * drops out.
 */
export const SafetyGroup = (props: RegularActionsProps) => (
  <ActionGroup direction="column">
    <BlockRow {...props} />
    <ReportRow {...props} />
  </ActionGroup>
);

/** The actions that any viewer has on a chatter. */
export const RegularActionsView = (props: RegularActionsProps) => (
  <View style={sectionStyles.section} testID={`${props.testID}-actions`}>
    {!props.isSelf && (
      <ActionGroup direction="row">
        <GiftCell {...props} />
        <FollowCell {...props} />
        <WhisperCell {...props} />
      </ActionGroup>
    )}
    <MentionGroup {...props} />
    <SafetyGroup {...props} />
  </View>
);
