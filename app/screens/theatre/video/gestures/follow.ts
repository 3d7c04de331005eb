import { createContext, useContext } from 'react';
import { Platform } from 'react-native';
import { cancelAnimation, type SharedValue } from 'react-native-reanimated';
import type { SlidePlatform } from './slide';

export const SLIDE_PLATFORM: SlidePlatform = Platform.OS === 'ios' ? 'ios' : 'android';

export const SlideFollowContext = createContext<SharedValue<number> | null>(null);

/** How far the theatre has followed the finger down, in points. */
export function useSlideFollow(): SharedValue<number> {
  const follow = useContext(SlideFollowContext);
  if (!follow) throw new Error('useSlideFollow must be used within a TheatreFrame');
  return follow;
}

/** Puts the theatre back in place at once, also in the middle of a spring. */
export function settleFollow(follow: SharedValue<number>): void {
  cancelAnimation(follow);
  follow.set(0);
}
