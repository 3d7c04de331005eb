/*
 * Times static rendering of 1,000 CoreText rows against the same strings in React Native's Text,
 * styled from the same theme.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { StyleSheet, Text } from 'react-native';
import { CoreText, darkTheme } from '#app/components';
import { compare } from './harness';

const { colors, fontFamily, fontSize } = darkTheme;
const styles = StyleSheet.create({
  line: {
    color: colors.textBase,
    fontFamily: fontFamily.bodyRegular,
    fontSize: fontSize.base,
    lineHeight: 20,
  },
});
const rows = Array.from({ length: 1000 }, (_, at) => at);

await compare({
  name: '1,000 rows of CoreText against plain text',
  // The elements are created inside the timed function on both sides, so their creation counts as
  // well as their rendering.
  ours: () => renderToStaticMarkup(rows.map((row) => <CoreText key={row}>{`line ${row}`}</CoreText>)),
  baseline: () =>
    renderToStaticMarkup(
      rows.map((row) => (
        <Text key={row} style={styles.line}>
          {`line ${row}`}
        </Text>
      )),
    ),
  rounds: 101,
});
