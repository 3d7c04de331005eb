/*
 * Shows the channel points button in its claim, error, new and disabled states, then the streak
 * flash and the chest badge. The button specimens start from one set of plain props and override a
 * few, so a difference between two of them comes from the props written beside them.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ChannelPointsButton, type ChannelPointsButtonProps } from '#app/community/channel-points/button';
import { Button, IconEmoticonsAll } from '#app/components';
import { noop } from '#app/platform';
import { UnopenedChestBadge } from '#app/screens/theatre/chat/chests';
import { Row, type Specimens } from '../specimen';

const PLAIN: ChannelPointsButtonProps = {
  channelID: '900',
  pointsName: 'Pebbles',
  iconImageURL: null,
  balance: 12_345,
  hideBalance: false,
  hasClaimable: false,
  hasClaimError: false,
  bonusUUID: null,
  claimChestFillsCapsule: false,
  animation: null,
  isActive: false,
  disabled: false,
  keepColorWhenDisabled: false,
  hidden: false,
  onPress: noop,
  testID: 'points',
};

function WatchStreakSwap() {
  // Null means no flash. Each press stores a new object, so a repeated 5 still counts as a change
  // of state.
  const [flash, setFlash] = useState<{ value: number } | null>(null);
  return (
    <Row>
      <ChannelPointsButton {...PLAIN} watchStreakFlash={flash} onPressWatchStreak={() => setFlash(null)} />
      <Button onPress={() => setFlash({ value: 5 })}>Reach a streak</Button>
    </Row>
  );
}

/**
 * Mimics the emote button that the badge sits on. The 24-point icon leaves 4 points on each side
 * at size 32, and 8 at size 40.
 */
const EmoteButton = ({ size }: { size: 32 | 40 }) => (
  <View style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}>
    <IconEmoticonsAll size={24} />
    <UnopenedChestBadge count={2} buttonSize={size === 32 ? 'small' : 'default'} />
  </View>
);

export default {
  ChannelPointsButton: () => (
    <Row>
      <ChannelPointsButton {...PLAIN} showNewIndicator />
      <ChannelPointsButton {...PLAIN} hasClaimable />
      <ChannelPointsButton {...PLAIN} hasClaimable claimChestFillsCapsule />
      <ChannelPointsButton {...PLAIN} hasClaimable hasClaimError />
      <ChannelPointsButton {...PLAIN} disabled />
    </Row>
  ),
  WatchStreakSwap: () => <WatchStreakSwap />,
  UnopenedChestBadge: () => (
    <Row>
      <EmoteButton size={40} />
      <EmoteButton size={32} />
    </Row>
  ),
} satisfies Specimens;
