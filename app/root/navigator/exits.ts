import { hostNavigation } from '#app/host';

/** A way out of a screen that the host shows as one of its own. */
export interface ScreenExit {
  canExit(): boolean;
  /** Returns whether the host closed the surface itself. */
  exit(): boolean;
}

export const HOST_THEATRE_EXIT: ScreenExit = {
  canExit: () => hostNavigation.isAvailable,
  exit: () => hostNavigation.dismissTheatre(),
};

export const HOST_MOD_VIEW_EXIT: ScreenExit = {
  canExit: () => hostNavigation.canOpenModViewRedesign,
  exit() {
    // The host gives no result here, so the app also goes back.
    hostNavigation.dismissModView(false);
    return false;
  },
};

export const HOST_BROWSE_CATEGORY_EXIT: ScreenExit = {
  canExit: () => hostNavigation.isAvailable,
  exit: () => hostNavigation.dismissBrowseCategory(),
};

export const HOST_RECAPS_CURATION_EXIT: ScreenExit = {
  canExit: () => hostNavigation.isAvailable,
  exit() {
    // The feed's surface also shows this screen, and there the host has nothing to close.
    hostNavigation.dismissRecapsCuration();
    return false;
  },
};
