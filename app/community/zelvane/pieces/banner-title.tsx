import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, useTheme } from '#app/components';
import { ZelvaneFillPaint } from '../paint';
import { SHARED_ZELVANE_TITLE_FILL } from '../variants';

export function ZelvaneBannerTitle({ title, sharedStyling }: { title: string; sharedStyling: boolean }) {
  const styles = stylesOf(useTheme());
  const text = (
    <CoreText
      bold
      color={sharedStyling ? 'overlay' : 'alt'}
      numberOfLines={1}
      testID="highlight-zelvane-title"
    >
      {title}
    </CoreText>
  );
  if (!sharedStyling) return <View style={styles.plain}>{text}</View>;
  return (
    <View style={styles.pill}>
      <ZelvaneFillPaint fill={SHARED_ZELVANE_TITLE_FILL} />
      {text}
    </View>
  );
}

const stylesOf = createThemeStyles(({ radii, spacing }) =>
  StyleSheet.create({
    plain: { maxWidth: '100%' },
    pill: {
      alignSelf: 'flex-start',
      flexShrink: 1,
      maxWidth: '100%',
      overflow: 'hidden',
      justifyContent: 'center',
      borderRadius: radii.small,
      paddingHorizontal: spacing.s0050,
      // Keeps the text in line with titles that have no pill.
      marginStart: -spacing.s0050,
    },
  }),
);
