import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useTheme } from '#app/components';
import type { TheatreChannel } from '#app/theatre-session';
import { CORVALE_BAR_HEIGHT, CORVALE_H_INSET, CORVALE_ROW_GAP } from '../../dvr';
import { CorvaleBandActions } from './band-actions';
import { CorvaleChannelMetadata } from './channel-metadata';
import type { CorvaleSupportInputs } from './support';

interface CorvaleSplitViewMetadataBarProps {
  channel: TheatreChannel | null;
  channelLogin: string;
  support: CorvaleSupportInputs;
  onAvatarLoad?: () => void;
  showActions: boolean;
}

/** The channel's identity and support buttons, under the player in split view. */
export const CorvaleSplitViewMetadataBar = memo(function CorvaleSplitViewMetadataBar({
  support,
  showActions,
  ...identity
}: CorvaleSplitViewMetadataBarProps) {
  const { channel } = identity;
  const { left, right } = useSafeAreaInsets();
  const own = {
    borderColor: useTheme().colors.borderBase,
    paddingLeft: CORVALE_H_INSET + left,
    paddingRight: CORVALE_H_INSET + right,
  };
  return (
    <View style={[styles.bar, own]} testID="corvale-below-player-bar">
      <CorvaleChannelMetadata {...identity} showText />
      {channel && showActions && <CorvaleBandActions channel={channel} support={support} />}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: CORVALE_ROW_GAP,
    minHeight: CORVALE_BAR_HEIGHT,
    paddingVertical: spacing.s0150,
    borderBottomWidth: 1,
  },
});
