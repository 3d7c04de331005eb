import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChannel } from '#app/theatre-session';
import { CORVALE_ROW_BOTTOM, CORVALE_ROW_GAP } from '../../dvr';
import { TheatreAdOverlays } from '../../player-overlay';
import { useCorvaleChatBandHeight } from '../stores';
import { CorvaleAdMetadataAnnotation } from './ad-annotation';

const TOP = CORVALE_ROW_BOTTOM + CORVALE_ROW_GAP;

/** The ad overlay and its annotation on a video that fills the stage: between the top bar and the chat. */
export function CorvaleAdLayer() {
  const { displayName } = useChannel();
  const chatHeight = useCorvaleChatBandHeight();
  const [annotationHeight, setAnnotationHeight] = useState(0);
  return (
    <>
      <TheatreAdOverlays frameStyle={{ marginTop: TOP + annotationHeight, marginBottom: chatHeight }} />
      <View
        style={styles.annotation}
        pointerEvents="none"
        onLayout={({ nativeEvent }) => setAnnotationHeight(nativeEvent.layout.height)}
      >
        <CorvaleAdMetadataAnnotation channelName={displayName} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ annotation: { position: 'absolute', top: TOP, left: 0, right: 0 } });
