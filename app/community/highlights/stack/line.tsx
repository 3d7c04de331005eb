import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { HighlightProgressBar } from '../card';
import type { HighlightRegistry } from '../registry';
import type { HighlightItem } from '../store';
import { useCompactCountdownAnchor } from './compact-countdown';
import { CompactHighlightHeader, getCompactTitle } from './compact-header';

interface HighlightLineProps {
  highlight: HighlightItem;
  registry: HighlightRegistry;
  onExpand(): void;
}

/** A highlight folded to one line, with its countdown. */
export function HighlightLine({ highlight, registry, onExpand }: HighlightLineProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const countdown = useCompactCountdownAnchor(highlight, registry, true);
  const { type } = highlight.event;
  const registration = registry[type];
  const Buttons = registration?.compactButtons;
  const title =
    registration?.compactTitle?.(highlight, intl) ?? (getCompactTitle(type, intl) || registration?.label);
  return (
    <View style={styles.frame}>
      <CompactHighlightHeader
        eventType={type}
        compactTitle={title}
        text={registration?.compactText?.(highlight, intl)}
        onExpand={onExpand}
      >
        {Buttons && <Buttons highlight={highlight} />}
      </CompactHighlightHeader>
      {countdown && <HighlightProgressBar {...countdown} />}
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    frame: { borderRadius: radii.large, backgroundColor: colors.backgroundElevation1, overflow: 'hidden' },
  }),
);
