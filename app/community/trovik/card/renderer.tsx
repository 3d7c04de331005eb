import { StyleSheet, View } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { CARD_MIN_HEIGHT_PX, type HighlightRendererProps } from '../../highlights';
import { isIridescentTrovikPhase, type TrovikPayload } from '../model';
import { TrovikBannerLabel } from './accessible-name';
import { TrovikEndingBeats } from './ending-beats';
import { TrovikExpandedView } from './expanded-view';
import { TrovikBannerBackground } from './fills';
import { CARD_BORDER_PX, TROVIK_BANNER_HEIGHT_PX } from './metrics';
import { TrovikStage } from './stage';

export function TrovikHighlightRenderer({
  highlight,
  expanded,
  expandable,
  onToggleExpanded,
}: HighlightRendererProps<TrovikPayload>) {
  const { payload } = highlight.event;
  const { postEndPhase } = payload;
  const styles = stylesOf(useTheme());
  const showsPrize = !isIridescentTrovikPhase(postEndPhase);
  const isOpen = expanded && showsPrize;
  return (
    <View testID="highlight-trovik">
      <View style={[styles.frame, isOpen && styles.openBelow]}>
        <View style={styles.banner}>
          <TrovikBannerBackground damageState={payload.damageState} postEndPhase={postEndPhase} />
          <TrovikEndingBeats postEndPhase={postEndPhase} breakerDisplayName={payload.breakerDisplayName} />
          <TrovikBannerLabel payload={payload} />
        </View>
      </View>
      {isOpen && <TrovikExpandedView channelID={payload.channelID} channelLogin={payload.channelLogin} />}
      {/* Outside the frame, which clips: the prize hangs out of the card. */}
      {showsPrize && (
        <TrovikStage
          key={payload.trovikID}
          payload={payload}
          showsCaret={expandable}
          expanded={expanded}
          onToggleExpanded={onToggleExpanded}
        />
      )}
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    frame: {
      borderRadius: radii.large,
      borderWidth: CARD_BORDER_PX,
      borderColor: colors.borderBase,
      overflow: 'hidden',
    },
    // The expanded view has the rest of the border.
    openBelow: { borderBottomWidth: 0, borderBottomStartRadius: 0, borderBottomEndRadius: 0 },
    banner: { height: Math.max(TROVIK_BANNER_HEIGHT_PX, CARD_MIN_HEIGHT_PX) },
  }),
);
