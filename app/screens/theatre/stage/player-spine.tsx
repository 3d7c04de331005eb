import type { ReactNode, Ref } from 'react';
import { type HostInstance, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LAYOUT_ONLY_A11Y } from '#app/components';
import type { StagePresentation } from '../contracts';
import { useTakenRoom } from '../layout';

interface PlayerSpineProps {
  presentation: StagePresentation;
  player: ReactNode;
  videoContainerRef?: Ref<HostInstance>;
  testIDPrefix?: string;
}

/**
 * The fixed tree around the player, for any stage: the player never remounts, so the stream keeps playing.
 */
export function PlayerSpine({ presentation, player, videoContainerRef, testIDPrefix }: PlayerSpineProps) {
  const idOf = (part: string) => testIDPrefix && `${testIDPrefix}-${part}`;
  useTakenRoom('player', presentation.clearVideoHeight);
  return (
    <View {...LAYOUT_ONLY_A11Y} style={presentation.rootStyle} testID={presentation.testID}>
      {presentation.beforePlayerRegion}
      <Animated.View style={presentation.playerRegionStyle} testID={idOf('player-region')}>
        <View ref={videoContainerRef} style={presentation.playerBoxStyle} testID={idOf('player-box')}>
          {player}
          {presentation.inPlayerBox}
        </View>
        {presentation.belowPlayerBox}
      </Animated.View>
      {presentation.afterPlayerRegion}
    </View>
  );
}
