import type { ReactNode } from 'react';
import { type IntlShape, type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  type IconComponent,
  IconGift,
  IconPin,
  IconRaid,
  IconStar,
  spacing,
  useIsRowTight,
} from '#app/components';
import { TapArea } from '../card';
import { highlightRegistrationLabels as labels } from '../registry';
import { isGiftSubBanner, CommunityHighlightEventType as Type } from '../store';

const messages = defineMessages({
  expand: { id: 'CompactHighlight.expand', defaultMessage: 'Expand {title} highlight' },
  pinned: { id: 'CompactHighlight.pinned', defaultMessage: 'Pinned Chat' },
  drops: { id: 'CompactHighlight.drops', defaultMessage: 'Vexora Drops' },
  // Subs were gifted.
  gift: { id: 'CompactHighlight.gift', defaultMessage: 'Gift Sub' },
  requests: { id: 'CompactHighlight.requests', defaultMessage: 'Requests Open' },
  goal: { id: 'CompactHighlight.goal', defaultMessage: 'Creator Goal' },
  boost: { id: 'CompactHighlight.boost', defaultMessage: 'Boost' },
  badge: { id: 'CompactHighlight.badge', defaultMessage: 'Badge' },
});

const TITLES: Record<Type, MessageDescriptor | null> = {
  [Type.PinnedChat]: messages.pinned,
  [Type.DropAvailable]: messages.drops,
  [Type.ChannelPoll]: labels.channelPoll,
  [Type.CommunityPrediction]: labels.communityPrediction,
  [Type.Raid]: labels.raid,
  [Type.Shoutout]: labels.shoutout,
  [Type.MysterySubGift]: messages.gift,
  [Type.CommunityGift]: messages.gift,
  [Type.RequestToJoinQueueOpen]: messages.requests,
  [Type.CreatorGoal]: messages.goal,
  [Type.CommunityBoost]: messages.boost,
  [Type.LofterOpportunity]: messages.boost,
  [Type.CommunityChallenge]: labels.communityChallenge,
  [Type.SocialSharingBadge]: messages.badge,
  [Type.Promotion]: labels.promotion,
  [Type.SharedChat]: labels.sharedChat,
  [Type.Zelvane]: labels.zelvane,
  [Type.Trovik]: null,
};

export function getCompactTitle(type: Type, intl: IntlShape): string {
  const title = TITLES[type];
  return title ? intl.formatMessage(title) : '';
}

export function getCompactIcon(type: Type): IconComponent {
  if (type === Type.PinnedChat) return IconPin;
  if (type === Type.Raid) return IconRaid;
  return isGiftSubBanner(type) || type === Type.Promotion ? IconGift : IconStar;
}

interface CompactHighlightHeaderProps {
  eventType: Type;
  onExpand(): void;
  compactTitle?: string;
  testID?: string;
  /** Said beside the title. */
  text?: string;
  /** Buttons after the text. */
  children?: ReactNode;
}

/** A highlight as one line, for the narrow chat column and for what waits behind another card. */
export function CompactHighlightHeader({
  eventType,
  onExpand,
  compactTitle,
  testID = 'community-highlight-compact',
  text,
  children,
}: CompactHighlightHeaderProps) {
  const intl = useIntl();
  const title = compactTitle ?? getCompactTitle(eventType, intl);
  const Icon = getCompactIcon(eventType);
  // A tight row has no room for both, and a raid's icon says what it is.
  const hidesTitle = useIsRowTight() && eventType === Type.Raid && !!text;
  return (
    <View style={styles.row}>
      <TapArea onPress={onExpand} style={[styles.row, styles.filling]}>
        <CoreInteractive
          accessibilityLabel={intl.formatMessage(messages.expand, { title })}
          onPress={() => onExpand()}
          style={[styles.row, styles.toggle]}
          testID={testID}
        >
          <Icon size={16} />
          {!hidesTitle && (
            <View style={styles.title}>
              <CoreText type="caption" bold numberOfLines={1} testID={`${testID}-title`}>
                {title}
              </CoreText>
            </View>
          )}
        </CoreInteractive>
        {!!text && (
          <View style={[styles.filling, !children && styles.last]}>
            <CoreText type="caption" numberOfLines={1} testID={`${testID}-text`}>
              {text}
            </CoreText>
          </View>
        )}
      </TapArea>
      {children && <View style={styles.buttons}>{children}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  filling: { flex: 1, minWidth: 0 },
  last: { paddingEnd: spacing.s0100 },
  toggle: { flexShrink: 0, maxWidth: '100%', gap: spacing.s0075, padding: spacing.s0100 },
  title: { flexShrink: 1, minWidth: 0 },
  buttons: { padding: spacing.s0050 },
});
