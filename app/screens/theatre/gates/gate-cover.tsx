import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreText, type IconComponent, spacing, ThemeRegion } from '#app/components';

interface GateCoverProps {
  icon: IconComponent;
  heading: string;
  body?: string;
  /** What the viewer can do, the likeliest first. */
  actions: ReactNode;
  /** Between the texts and the actions. */
  children?: ReactNode;
  /** Extra space that the children need below the actions. */
  roomBelow?: number;
  scrollRef?: Ref<ScrollView>;
  onHeight?: (height: number) => void;
  onContentSizeChange?: () => void;
  testID: string;
}

/** A gate's cover over the video, dark in every theme. Scrolls on a small video with large text. */
export function GateCover(props: GateCoverProps) {
  const { icon: Icon, heading, body, actions, children, testID } = props;
  return (
    <ThemeRegion theme="dark" style={StyleSheet.absoluteFill} testID={testID}>
      <ScrollView
        ref={props.scrollRef}
        style={styles.scroll}
        contentContainerStyle={[styles.content, { paddingBottom: spacing.s0100 + (props.roomBelow ?? 0) }]}
        alwaysBounceVertical={false}
        keyboardShouldPersistTaps="handled"
        onLayout={({ nativeEvent }) => props.onHeight?.(nativeEvent.layout.height)}
        onContentSizeChange={props.onContentSizeChange}
      >
        <Icon size={28} fillColor="textAlt" />
        <View style={styles.texts} accessibilityLiveRegion="polite">
          <CoreText type={body ? 'title' : 'body'} bold accessibilityRole="header" textAlign="center">
            {heading}
          </CoreText>
          {body && (
            <CoreText color="alt" textAlign="center">
              {body}
            </CoreText>
          )}
        </View>
        {children}
        <View style={styles.actions}>{actions}</View>
      </ScrollView>
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    width: '100%',
    maxWidth: 420,
    gap: spacing.s0100,
    paddingTop: spacing.s0100,
    paddingHorizontal: spacing.s0200,
  },
  texts: { gap: spacing.s0050 },
  actions: {
    flexDirection: 'row-reverse',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: spacing.s0100,
    marginTop: spacing.s0050,
  },
});
