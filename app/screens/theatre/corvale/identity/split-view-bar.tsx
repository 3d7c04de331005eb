import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useTextScale, useTheme } from '#app/components';
import { useChannelRecord } from '#app/theatre-session';
import { CORVALE_BAR_HEIGHT, CORVALE_H_INSET, CORVALE_ROW_GAP } from '../../dvr';
import { CorvaleBandActions } from './band-actions';
import { CorvaleChannelMetadata } from './channel-metadata';

/** The avatar, the badge and the arrow, with their gaps. */
const AROUND_NAME = 80;
/** With less room for the name, the buttons beside it move to a line of their own. */
const MIN_NAME_WIDTH = 48;

/** The channel's identity and support buttons, under the player in split view. */
export function CorvaleSplitViewMetadataBar({ showActions }: { showActions: boolean }) {
  const channel = useChannelRecord();
  const { left, right } = useSafeAreaInsets();
  const textScale = useTextScale();
  const own = {
    borderColor: useTheme().colors.borderBase,
    paddingLeft: CORVALE_H_INSET + left,
    paddingRight: CORVALE_H_INSET + right,
  };
  return (
    <View style={[styles.bar, own]} testID="corvale-below-player-bar">
      <View style={[styles.identity, { flexBasis: AROUND_NAME + MIN_NAME_WIDTH * textScale }]}>
        <CorvaleChannelMetadata showText />
      </View>
      {channel && showActions && <CorvaleBandActions channel={channel} />}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: CORVALE_ROW_GAP,
    minHeight: CORVALE_BAR_HEIGHT,
    paddingVertical: spacing.s0150,
    borderBottomWidth: 1,
  },
  identity: { flexGrow: 1, flexDirection: 'row' },
});
