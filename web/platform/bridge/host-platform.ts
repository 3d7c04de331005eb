import { getPluginPlatform } from './plugin-runtime';

function getAppHostPlatform(): 'android' | 'ios' | null {
  if (!window.ReactNativeWebView) return null;
  const declared = window.ClipEditorWebviewHost?.platform;
  if (declared === 'android' || declared === 'ios') return declared;
  const { userAgent, maxTouchPoints } = navigator;
  if (/android/i.test(userAgent)) return 'android';
  // Tablets send a desktop user agent; only their touch screen gives them away.
  const isTablet = /macintosh/i.test(userAgent) && maxTouchPoints > 1;
  return isTablet || /iphone|ipad|ipod/i.test(userAgent) ? 'ios' : null;
}

export const isInNativeApp = (): boolean =>
  getPluginPlatform() !== 'web' || Boolean(window.ReactNativeWebView);

export const isAndroidHost = (): boolean =>
  getPluginPlatform() === 'android' || getAppHostPlatform() === 'android';

export const isIosHost = (): boolean => getPluginPlatform() === 'ios' || getAppHostPlatform() === 'ios';
