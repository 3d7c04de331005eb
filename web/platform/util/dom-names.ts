/** A click on an element with this class counts as a click on the modal's backdrop. */
export const MODAL_BACKDROP_CLASS = 'js-modal-backdrop';
export const MODAL_DESCRIPTION_ID = 'modal-description-id';
export const MODAL_ROOT_HEADER_ID = 'modal-root-header';
export const PLAYER_SETTINGS_BUTTON_ID = 'player-settings-button';
