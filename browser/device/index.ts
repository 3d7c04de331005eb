export { hasLogin, KEY_STORE_PREFIX, PEOPLE, signIn, storeLogin, TOKEN_KEY } from './account';
export { browserLocale, deviceDirection, MIRRORED_ENGLISH } from './language';
export { installDeviceScreen } from './screen';
export { DESK_PHONE_ID, type Device, followDevice, getDevice, isInDeskPhone, setDevice } from './state';
