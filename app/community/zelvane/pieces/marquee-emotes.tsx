import { StyleSheet, View } from 'react-native';
import type { ZelvanePayload } from '../../kernel';
import { trainImageURL } from '../art';
import { Picture } from './picture';

const COPIES = [0, 1, 2, 3];

interface MarqueeEmotesProps {
  payload: ZelvanePayload;
  size?: number;
  testID?: string;
}

/** The train's image four times in a row, like carriages. */
export function ZelvaneMarqueeEmotes({ payload, size = 24, testID }: MarqueeEmotesProps) {
  const uri = trainImageURL(payload);
  return (
    <View style={styles.row} testID={testID}>
      {COPIES.map((copy) => (
        <Picture key={copy} uri={uri} size={size} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 2 } });
