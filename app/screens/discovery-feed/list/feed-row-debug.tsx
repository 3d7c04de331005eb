import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { borderWidth, brandAccents, CoreText, zIndex } from '#app/components';
import { FEED_FOCUS_DEBUG_FLAG, FEED_RESOLVER_BOX_DEBUG_FLAG } from '#app/flags';
import { useMaybeFlagBoolean } from '#app/platform';
import { FeedFocusOutline, useCardLayout } from '../card-kit';
import { getContainer } from '../containers';
import { DualFormatArmContext } from '../context';
import { useFeedRowRole } from '../focus';
import type { FeedNode } from '../model';

interface ResolverBoxProps {
  node: FeedNode | null | undefined;
  cardHeight: number;
  index: number;
}

/** The part of the card whose distance from the focus line counts. */
function FeedResolverBoxDebug({ node, cardHeight, index }: ResolverBoxProps) {
  const { mediaWidth: cardWidth, viewportHeight } = useCardLayout();
  const dualFormatArm = useContext(DualFormatArmContext);
  const container = getContainer(node);
  const height = node ? container?.focusBox({ node, cardWidth, viewportHeight, dualFormatArm }) : undefined;
  return (
    <View pointerEvents="none" style={[styles.box, { height: height ?? cardHeight }]} aria-hidden>
      <CoreText type="caption" color="overlay" overMediaShadow>
        {`${index}: ${Math.round(height ?? 0)} of ${Math.round(cardHeight)}`}
      </CoreText>
    </View>
  );
}

/** Whether a debug flag asks for `FeedRowDebug` over the rows. */
export function useIsFeedDebugged(): boolean {
  const showsFocus = useMaybeFlagBoolean(FEED_FOCUS_DEBUG_FLAG, false);
  return useMaybeFlagBoolean(FEED_RESOLVER_BOX_DEBUG_FLAG, false) || showsFocus;
}

/** Shows developers which card is active, which is next, and by what they are chosen. */
export function FeedRowDebug({ feedTab, ...box }: ResolverBoxProps & { feedTab: number }) {
  const { active, preMount } = useFeedRowRole(box.index, feedTab);
  const showsBox = useMaybeFlagBoolean(FEED_RESOLVER_BOX_DEBUG_FLAG, false);
  return (
    <>
      <FeedFocusOutline active={active} preMount={preMount} />
      {showsBox && <FeedResolverBoxDebug {...box} />}
    </>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    borderWidth: borderWidth.default,
    borderStyle: 'dashed',
    borderColor: brandAccents.pylon,
    zIndex: zIndex.overlay,
  },
});
