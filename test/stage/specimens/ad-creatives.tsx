/*
 * Shows an ad creative next to the field that edits its HTML, and prints the last result below.
 * Errors and click outcomes write to the same state, so the newer of the two replaces the older.
 */
import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { AdCreativeView } from '#app/ads/creative';
import { CoreText, spacing, useTheme } from '#app/components';
import { noop } from '#app/platform';
import type { Specimens } from '../specimen';

/** Shows the HTML of an ad as the app does. Its own address is /own-page. */
function AdCreative() {
  const { colors } = useTheme();
  // Also the key of the ad view, so an edit unmounts the old creative.
  const [html, setHtml] = useState('<a href="/linked-page" style="color:teal">An ad</a>');
  // An edit doesn't reset this; the previous creative's result stays until the next one.
  const [outcome, setOutcome] = useState('not tapped');
  return (
    <View style={{ gap: spacing.s0100 }}>
      <TextInput
        accessibilityLabel="HTML of the ad"
        multiline
        value={html}
        onChangeText={setHtml}
        style={{ color: colors.textBase, backgroundColor: colors.backgroundAlt }}
      />
      <View style={{ height: 90 }}>
        <AdCreativeView
          key={html}
          html={html}
          clickThroughUrl="https://shop.example/own-page"
          accessibilityLabel="Ad"
          hasImpression
          onLoad={noop}
          onError={setOutcome}
          onPress={noop}
          onClickOutcome={setOutcome}
          testID="ad-creative"
        />
      </View>
      <CoreText>{outcome}</CoreText>
    </View>
  );
}

export default { AdCreative } satisfies Specimens;
