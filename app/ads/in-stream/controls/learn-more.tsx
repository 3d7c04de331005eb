import { Pressable, StyleSheet, View } from 'react-native';
import { CoreText, radii, spacing } from '#app/components';
import { AD_PILL_COLOR } from '../../transparency';
import { CONTROLS_TOP_ROW_HEIGHT, type CornerOptions, useControlsCornerOffsets } from './corner-offsets';

interface LearnMoreCtaProps extends CornerOptions {
  label: string;
  onPress(): void;
  testID?: string;
}

/** The ad's call to action, in the top-right corner of the video. */
export function TheatreAdLearnMoreCta(props: LearnMoreCtaProps) {
  const { label, onPress, testID = 'theatre-ad-learn-more', ...corner } = props;
  const offsets = useControlsCornerOffsets('top-right', corner);
  return (
    <View style={[styles.layer, offsets]} pointerEvents="box-none" testID={`${testID}-layer`}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        hitSlop={spacing.s0100}
        onPress={onPress}
        style={styles.button}
        testID={testID}
      >
        <View style={styles.pill} testID={`${testID}-pill`}>
          <CoreText bold color="overlay-alt" numberOfLines={1} testID={`${testID}-label`}>
            {label}
          </CoreText>
        </View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    maxWidth: '66%',
    height: CONTROLS_TOP_ROW_HEIGHT,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
  button: { maxWidth: '100%', borderRadius: radii.rounded },
  pill: {
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: AD_PILL_COLOR,
  },
});
