import { StyleSheet, Text, View } from 'react-native';
import { MAX_FONT_SIZE_MULTIPLIER } from '../core';
import type { IconComponent } from '../icons';
import { fontFamily, fontSize, radii } from '../theme';

const ICON_SIZE = 10;
const WHITE = '#ffffff';

const styles = StyleSheet.create({
  stat: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    paddingHorizontal: 4,
    borderRadius: radii.small,
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  icon: { width: ICON_SIZE, height: ICON_SIZE, marginEnd: 4 },
  text: { color: WHITE, fontFamily: fontFamily.bodyRegular, fontSize: fontSize.small, lineHeight: 17 },
});

/** A number laid over a thumbnail. */
export const MediaCardStat = ({
  children,
  icon: Icon,
  testID,
}: {
  children: string;
  icon?: IconComponent;
  testID?: string;
}) => (
  <View style={styles.stat} testID={testID}>
    {Icon && (
      <View style={styles.icon}>
        <Icon size={ICON_SIZE} fillColor={WHITE} />
      </View>
    )}
    <Text style={styles.text} maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}>
      {children}
    </Text>
  </View>
);
