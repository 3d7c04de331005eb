export { adBeaconRequestInit, fireAdBeacon, fireAdBeacons, tessaryRequestInit } from './beacons';
export { useClickGuard } from './click-guard';
export { isOpenableClickThroughUrl, openAdLink } from './click-through';
export { type AdDeviceFacts, adDeviceParams, getAdDeviceFacts } from './device-params';
export { adText, readDisplayAnswer } from './display-answer';
export { adGdprlParam, adGeoCountryParam, adPageLoadIdParam, adSkanParams, joinAdParams } from './params';
export { buildSdaTessaryUrl, type SdaRequestContext } from './sda-url';
