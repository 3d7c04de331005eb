/*
 * Shows two help entries, on earning and on redeeming drops, as an accordion. `LearnMore` holds
 * the key of the open entry and formats the texts; each item only draws what it is given and
 * reports a press. The entries come from a fixed list, so another one needs its messages and a
 * line in that list.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconAngleDown,
  IconAngleUp,
  type IconComponent,
  IconDrops,
  IconGift,
  Layout,
  spacing,
} from '#app/components';
import { DropBox } from '../views';

const ARTWORK_SIZE = 60;

const messages = defineMessages({
  earn: { id: 'DropsPanel.earn', defaultMessage: 'How to earn Drops' },
  earnBody: {
    id: 'DropsPanel.earnBody',
    defaultMessage:
      'Watch, subscribe or gift while a participating channel is live. Each reward shows what it takes, and your progress is saved as you go.',
  },
  redeem: { id: 'DropsPanel.redeem', defaultMessage: 'How to redeem Drops' },
  redeemBody: {
    id: 'DropsPanel.redeemBody',
    defaultMessage:
      'Badges and emotes are yours at once. For an in-game item, connect your game account and claim it here or in your inventory.',
  },
  imageAlt: { id: 'DropsPanel.imageAlt', defaultMessage: 'Drop gift box' },
});

/**
 * The list holds message descriptors, not finished texts, because the locale is known only during
 * a render. `as const` keeps the keys as literals, from which the state below takes its type:
 * 'earn', 'redeem' or null. The key also ends the test ID, as in `drops-panel-learn-earn`.
 */
const ITEMS = [
  { key: 'earn', title: messages.earn, description: messages.earnBody, icon: IconDrops },
  { key: 'redeem', title: messages.redeem, description: messages.redeemBody, icon: IconGift },
] as const;

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, minHeight: 28 },
});

interface LearnMoreItemProps {
  title: string;
  description: string;
  icon: IconComponent;
  imageAlt: string;
  /**
   * Set by the parent, as an item can't know whether another one has been opened.
   */
  expanded: boolean;
  onPress(): void;
  testID: string;
}

/**
 * The body is mounted only while the item is expanded, so a closed item has no description or
 * artwork in the tree.
 */
function LearnMoreItem({
  title,
  description,
  icon: Icon,
  imageAlt,
  expanded,
  onPress,
  testID,
}: LearnMoreItemProps) {
  // The capital letter matters: JSX takes a lower-case tag for a built-in element. `icon` is
  // renamed to `Icon` above for the same reason.
  const Chevron = expanded ? IconAngleUp : IconAngleDown;
  return (
    <Layout background="backgroundAlt" borderRadius="medium" padding="s0100" gap="s0100">
      <CoreInteractive
        accessibilityRole="button"
        accessibilityState={{ expanded }}
        hitSlop={spacing.s0100}
        onPress={onPress}
        style={styles.header}
        testID={testID}
      >
        <Icon size={20} fillColor="textBase" />
        <Layout flexGrow={1} flexShrink={1}>
          <CoreText bold>{title}</CoreText>
        </Layout>
        <Chevron size={20} fillColor="textAlt2" />
      </CoreInteractive>
      {expanded && (
        <Layout flexDirection="row" alignItems="center" gap="s0100" testID={`${testID}-body`}>
          <Layout borderRadius="medium" overflow="hidden">
            <DropBox size={ARTWORK_SIZE} alt={imageAlt} testID={`${testID}-image`} />
          </Layout>
          <Layout flexShrink={1}>
            <CoreText type="caption" color="alt-2">
              {description}
            </CoreText>
          </Layout>
        </Layout>
      )}
    </Layout>
  );
}

/** How drops are earned and redeemed. At most one item is expanded. */
export function LearnMore() {
  const { formatMessage } = useIntl();
  // A single key, instead of a flag per item, is what keeps two entries from being open together.
  // Starting from null, a press on 'earn' opens it, a press on 'redeem' replaces it, and a second
  // press on 'redeem' returns to null.
  const [expandedKey, setExpandedKey] = useState<(typeof ITEMS)[number]['key'] | null>(null);
  return (
    <Layout gap="s0100">
      {ITEMS.map(({ key, title, description, icon }) => (
        <LearnMoreItem
          key={key}
          title={formatMessage(title)}
          description={formatMessage(description)}
          icon={icon}
          imageAlt={formatMessage(messages.imageAlt)}
          expanded={key === expandedKey}
          onPress={() => setExpandedKey(key === expandedKey ? null : key)}
          testID={`drops-panel-learn-${key}`}
        />
      ))}
    </Layout>
  );
}
