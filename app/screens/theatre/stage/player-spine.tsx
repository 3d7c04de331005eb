import { type ReactNode, type Ref, useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LAYOUT_ONLY_A11Y } from '#app/components';
import { createListeners } from '#app/platform';
import type { StagePresentation } from '../contracts';
import { PlayerRegionLayoutsContext } from '../layout';

interface PlayerSpineProps {
  presentation: StagePresentation;
  player: ReactNode;
  videoContainerRef?: Ref<View>;
  testIDPrefix?: string;
}

/**
 * The fixed tree around the player, for any stage: the player never remounts, so the stream keeps playing.
 */
export function PlayerSpine({ presentation, player, videoContainerRef, testIDPrefix }: PlayerSpineProps) {
  const idOf = (part: string) => testIDPrefix && `${testIDPrefix}-${part}`;
  const [regionLayouts] = useState(() => createListeners());
  return (
    <View {...LAYOUT_ONLY_A11Y} style={presentation.rootStyle} testID={presentation.testID}>
      {presentation.beforePlayerRegion}
      <Animated.View
        style={presentation.playerRegionStyle}
        onLayout={() => regionLayouts.notify()}
        testID={idOf('player-region')}
      >
        <View ref={videoContainerRef} style={presentation.playerBoxStyle} testID={idOf('player-box')}>
          {player}
          {presentation.inPlayerBox}
        </View>
        <PlayerRegionLayoutsContext value={regionLayouts}>
          {presentation.belowPlayerBox}
        </PlayerRegionLayoutsContext>
      </Animated.View>
      {presentation.afterPlayerRegion}
    </View>
  );
}
