import { type ReactNode, type Ref, useState } from 'react';
import { Platform, ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import {
  CoreText,
  type IconComponent,
  StatusMessage,
  spacing,
  ThemeRegion,
  useTextScale,
} from '#app/components';
import { type GatedStream, GatedStreamHeader, GatedStreamPicture } from './gated-stream';

/** The height, at normal text size, below which a cover has no room for its icon and large heading. */
const ROOMY_HEIGHT = 210;
/** The same for the covered stream. A lower cover has the channel's name below it. */
const HEIGHT_FOR_STREAM = 300;

interface GateCoverProps {
  icon: IconComponent;
  heading: string;
  body?: string;
  /** The covered stream, where nothing else on the screen says whose it is. */
  stream?: GatedStream;
  showsPicture?: boolean;
  /** What the viewer can do, the likeliest first. */
  actions: ReactNode;
  /** Content between the texts and the actions. */
  children?: ReactNode;
  /** Set while the children lie over the actions: the extra space that they need below them. */
  roomBelow?: number;
  scrollRef?: Ref<ScrollViewInstance>;
  onHeight?: (height: number) => void;
  onContentSizeChange?: () => void;
  testID: string;
}

/** A gate's cover over the video, dark in every theme. On a small video the texts scroll above the actions. */
export function GateCover(props: GateCoverProps) {
  const { icon: Icon, heading, body, stream, actions, children, testID } = props;
  const [height, setHeight] = useState(Number.POSITIVE_INFINITY);
  const scaledHeight = height / useTextScale();
  const isTight = scaledHeight < ROOMY_HEIGHT;
  const areActionsPinned = isTight && props.roomBelow === undefined;
  return (
    <ThemeRegion theme="dark" style={StyleSheet.absoluteFill} testID={testID}>
      {props.showsPicture && stream?.previewImageURL && <GatedStreamPicture url={stream.previewImageURL} />}
      <View
        style={styles.fill}
        onLayout={({ nativeEvent: { layout } }) => {
          setHeight(layout.height);
          props.onHeight?.(layout.height);
        }}
      >
        <ScrollView
          // Remount, so that the children report their new place: a browser reports only changes of size. On a phone, screen
          // readers would say the texts again.
          key={isTight && Platform.OS === 'web' ? 'tight' : 'roomy'}
          ref={props.scrollRef}
          style={styles.fill}
          contentContainerStyle={[styles.content, { paddingBottom: spacing.s0100 + (props.roomBelow ?? 0) }]}
          alwaysBounceVertical={false}
          keyboardShouldPersistTaps="handled"
          onContentSizeChange={props.onContentSizeChange}
        >
          {stream && scaledHeight >= HEIGHT_FOR_STREAM && <GatedStreamHeader stream={stream} />}
          {!isTight && <Icon size={28} fillColor="textAlt" />}
          <View style={styles.texts}>
            <StatusMessage message={body ? `${heading}\n${body}` : heading}>
              <CoreText
                type={body && !isTight ? 'title' : 'body'}
                bold
                accessibilityRole="header"
                textAlign="center"
              >
                {heading}
              </CoreText>
              {body && (
                <CoreText type={isTight ? 'caption' : 'body'} color="alt" textAlign="center">
                  {body}
                </CoreText>
              )}
            </StatusMessage>
          </View>
          {children}
          {!areActionsPinned && <View style={styles.actions}>{actions}</View>}
        </ScrollView>
        {areActionsPinned && <View style={[styles.actions, styles.pinned]}>{actions}</View>}
      </View>
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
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
  pinned: { marginBottom: spacing.s0100 },
});
