const TEST_DEVICE_ID = 'qa-sandbox-probe-device-flag';

/** A request from the test device id is filled whoever asks, also while ads are off. */
export const isTestRequest = (query: URLSearchParams): boolean => query.get('did') === TEST_DEVICE_ID;

/** Marks an ad as a test ad wherever its advertiser's name shows. */
export const asTestAd = <Brand extends { name: string }>(brand: Brand) => ({
  ...brand,
  name: `Test ad: ${brand.name}`,
});
