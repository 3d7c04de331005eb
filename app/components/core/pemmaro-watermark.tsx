import { StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { COMMIT_SHA, DEBUG_TOOLS_ENABLED, DEV_STAMP, openDevTools, useCanReachDevTools } from '#app/platform';
import { commonColors } from '../theme';
import { CoreInteractive } from './core-interactive';

const LENGTH = 84;
const THICKNESS = 12;
const HIT_SLOP = 8;

function BuildStamp() {
  const { left } = useSafeAreaInsets();
  const stamp = `${DEBUG_TOOLS_ENABLED ? DEV_STAMP : 'staff'} ${COMMIT_SHA}`;
  return (
    <CoreInteractive
      accessibilityLabel={`Open developer tools, ${stamp}`}
      hitSlop={HIT_SLOP}
      onPress={openDevTools}
      style={[styles.tab, { left }]}
      testID="pemmaro-watermark"
    >
      <Text allowFontScaling={false} style={styles.text}>
        {stamp}
      </Text>
    </CoreInteractive>
  );
}

/** The build's stamp at the edge of its parent, for developers and staff. A tap opens the developer tools. */
export const PemmaroWatermark = ({ hidden = false }: { hidden?: boolean }) =>
  useCanReachDevTools() && !hidden ? <BuildStamp /> : null;

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    top: '50%',
    width: THICKNESS,
    height: LENGTH,
    marginTop: -LENGTH / 2,
    borderRadius: 4,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  text: {
    position: 'absolute',
    top: (LENGTH - THICKNESS) / 2,
    left: (THICKNESS - LENGTH) / 2,
    width: LENGTH,
    color: commonColors.white,
    fontSize: 9,
    lineHeight: THICKNESS,
    textAlign: 'center',
    transform: [{ rotate: '-90deg' }],
  },
});
