/*
 * Builds the style from a fixed circle, a white ring if selected, and either a fill or a shadow.
 * The parts set no property in common, so their order in the array doesn't matter.
 */
import type { ViewStyle } from 'react-native';
import { commonColors } from '#app/components';
import { CORVALE_RAIL_BUTTON_SIZE } from '../dvr';

const circle: ViewStyle = {
  width: CORVALE_RAIL_BUTTON_SIZE,
  height: CORVALE_RAIL_BUTTON_SIZE,
  borderRadius: CORVALE_RAIL_BUTTON_SIZE / 2,
  alignItems: 'center',
  justifyContent: 'center',
};
const ring: ViewStyle = { borderWidth: 1, borderColor: commonColors.white };
/** Keeps the button legible on bright video. */
const hardShadow: ViewStyle = {
  shadowColor: commonColors.black,
  shadowOffset: { width: 1, height: 1 },
  shadowOpacity: 1,
  shadowRadius: 0,
};

/** A round button over the video. */
export function corvaleRailCircleStyle(
  colors: { backgroundOverlay: string; backgroundButtonSecondary: string },
  { selected, overChat = false }: { selected: boolean; overChat?: boolean },
): ViewStyle[] {
  // Being over the chat outranks selection: a selected button there gets the overlay colour, and
  // still its ring.
  const background = overChat
    ? colors.backgroundOverlay
    : selected
      ? colors.backgroundButtonSecondary
      : undefined;
  return [circle, ...(selected ? [ring] : []), background ? { backgroundColor: background } : hardShadow];
}
