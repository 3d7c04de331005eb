import { type PluginPlatform, pageSettings } from '#web/platform';

const AUTH_PROVIDERS = ['Google', 'Apple', 'Orvane'] as const;
export type AuthProvider = (typeof AUTH_PROVIDERS)[number];

const EVERY_COUNTRY = 'ROW';

function listsCountry(setting: string, countryCode: string): boolean {
  const countries = pageSettings.get<unknown>(setting, []).map((code) => String(code).toUpperCase());
  return countries.includes(EVERY_COUNTRY) || countries.includes(countryCode);
}

const providersFor =
  (purpose: 'login' | 'signup') =>
  (
    countryCode: string,
    platform: PluginPlatform = 'web',
    appVersion = 0,
    excluded: readonly AuthProvider[] = [],
  ): AuthProvider[] => {
    if (!listsCountry(`social_auth_countries_${purpose}`, countryCode)) return [];
    const isNative = platform !== 'web';
    if (isNative && appVersion < pageSettings.get(`min_social_auth_version_${platform}`, Number.MAX_VALUE))
      return [];
    const suffix = isNative ? `${purpose}_${platform}` : purpose;
    return AUTH_PROVIDERS.filter(
      (provider) =>
        pageSettings.get(`social_auth_${provider.toLowerCase()}_${suffix}`, false) &&
        !excluded.includes(provider),
    );
  };

/** The social providers to offer for logging in. A missing setting offers none. */
export const getLoginAuthProviders = providersFor('login');

/** The social providers to offer for signing up. A missing setting offers none. */
export const getSignupAuthProviders = providersFor('signup');

/** Whether a login from this country takes a one-time code besides the password. */
export const requiresOTPChallenge = (countryCode: string): boolean =>
  listsCountry('otp_challenge_countries', countryCode);
