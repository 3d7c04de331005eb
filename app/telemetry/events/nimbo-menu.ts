/*
 * Reports what a user does in the Nimbo menu by renaming the input's fields to the event's
 * snake_case keys and passing them to the given track function.
 */
import type { Track } from './ui-interaction';

export const NIMBO_MENU_INTERACTION_EVENT = 'nimbo_menu_interaction';

export const NimboAction = {
  OpenMenu: 'open_menu',
  GetNimbo: 'get_nimbo_click',
  NimboButtonReady: 'nimbo_button_ready',
  CustomColorImpression: 'custom_color_impression',
  CustomColorEdit: 'edit_tap',
  CustomColorSelect: 'select_tap',
  CustomColorUnlock: 'unlock_tap',
  CustomColorSaved: 'color_saved',
} as const;
/**
 * Union of the values above, so a new entry there is accepted as an action without a change here.
 */
export type NimboAction = (typeof NimboAction)[keyof typeof NimboAction];

export interface NimboMenuInteraction {
  action: NimboAction;
  ctaLocation?: string;
  mobileCommerceSessionId?: string;
  nimboSessionId?: string;
  isFreeTrial?: boolean;
}

export function trackNimboMenuInteraction(track: Track, input: NimboMenuInteraction): void {
  // Optional fields that were not given stay in the object as keys with the value undefined.
  track(NIMBO_MENU_INTERACTION_EVENT, {
    action: input.action,
    cta_location: input.ctaLocation,
    mobile_commerce_session_id: input.mobileCommerceSessionId,
    nimbo_session_id: input.nimboSessionId,
    is_free_trial: input.isFreeTrial,
  });
}
