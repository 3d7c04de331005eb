import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useTheme } from '#app/components';
import { useChannelRecord } from '#app/theatre-session';
import { CORVALE_BAR_HEIGHT, CORVALE_H_INSET, CORVALE_ROW_GAP } from '../../dvr';
import { CorvaleBandActions } from './band-actions';
import { CorvaleChannelMetadata } from './channel-metadata';

/** The channel's identity and support buttons, under the player in split view. */
export function CorvaleSplitViewMetadataBar({ showActions }: { showActions: boolean }) {
  const channel = useChannelRecord();
  const { left, right } = useSafeAreaInsets();
  const own = {
    borderColor: useTheme().colors.borderBase,
    paddingLeft: CORVALE_H_INSET + left,
    paddingRight: CORVALE_H_INSET + right,
  };
  return (
    <View style={[styles.bar, own]} testID="corvale-below-player-bar">
      <CorvaleChannelMetadata showText />
      {channel && showActions && <CorvaleBandActions channel={channel} />}
    </View>
  );
}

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
