import { Dimensions } from 'react-native';

function isLandscapeWindow(): boolean {
  const { width, height } = Dimensions.get('window');
  return width > height;
}

/** Props that make a `BottomSheet` a side panel while the phone is sideways. */
export const SIDE_IN_LANDSCAPE = {
  renderAsAboveBreakpoint: 'side',
  breakpointCondition: isLandscapeWindow,
} as const;
