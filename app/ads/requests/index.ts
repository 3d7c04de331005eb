export { adBeaconRequestInit, fireAdBeacon, tessaryRequestInit } from './beacons';
export { isOpenableClickThroughUrl, openAdLink } from './click-through';
export { adGdprlParam, adGeoCountryParam, adPageLoadIdParam, adSkanParams, joinAdParams } from './params';
export { buildSdaTessaryUrl, type SdaRequestContext } from './sda-url';
