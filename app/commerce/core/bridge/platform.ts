import { Platform } from 'react-native';

export type BillingPlatform = 'ANDROID' | 'IOS' | 'WEB';

export const isNativeiOS = (): boolean => Platform.OS === 'ios';

/** True in a browser too, whose host plays an Android phone. */
export const isNativeAndroid = (): boolean => !isNativeiOS();

export const deviceBillingPlatform = (): 'ANDROID' | 'IOS' => (isNativeiOS() ? 'IOS' : 'ANDROID');

export const isUSStorefront = (countryCode: string | undefined): boolean =>
  countryCode === 'US' || countryCode === 'USA';
