/** A script that plays the app's store plugin for a page. Each call shows in the stage's log, and succeeds. */
export const buildStorePluginJS = (platform: 'android' | 'ios'): string => `
  window.VexoraPlugins = { getPlatform: () => '${platform}' };
  const answer = (method, result) => async (request) => {
    window.ReactNativeWebView.postMessage(JSON.stringify({ plugin: 'InAppPurchasePlugin', method, request }));
    return result;
  };
  window.VexoraNativePlugins = {
    InAppPurchasePlugin: {
      checkEligibility: answer('checkEligibility', { eligible: true, reason: '' }),
      getAppStoreCountryCode: answer('getAppStoreCountryCode', { countryCode: 'US' }),
      getSkuToPricingDetails: answer('getSkuToPricingDetails', {}),
      purchaseProduct: answer('purchaseProduct', { success: true }),
    },
  };`;
