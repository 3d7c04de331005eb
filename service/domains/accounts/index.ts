/*
 * Joins sign-up, name checks and social sign-in into one domain, with resolvers for the API, pages
 * under /oauth2 and the settings that switch the providers on. The pages and resolvers keep
 * nothing here: they work on the world they are given. The credential checks are exported again,
 * so that code elsewhere can use them through this module.
 */
import type { Domain } from '../../part';
import type { WorldUser } from '../../world';
import { isLoginFree, signUp } from './signup';
import { exchangeCode, serveConsent } from './social';

export { checkLoginCode, grantFor, isPasswordOf } from './credentials';

/**
 * Pairs for `Object.fromEntries`: each purpose gives one list of countries and three provider
 * switches, eight settings in all, such as `social_auth_google_login`.
 */
const SOCIAL_SETTINGS = ['login', 'signup'].flatMap((purpose) => [
  [`social_auth_countries_${purpose}`, ['ROW']],
  ...['google', 'apple', 'orvane'].map((provider) => [`social_auth_${provider}_${purpose}`, true]),
]);

/** Signing up, passwords, and signing in through a social provider. */
export const accounts: Domain = {
  title: 'Accounts',
  resolvers: {
    Query: { isUsernameAvailable: (_source, { username }, { world }) => isLoginFree(world, username) },
    User: {
      // Compares objects, not ids, so a copy of the viewer's user would get null like a stranger.
      accountHealth(user: WorldUser, _args, { viewer }) {
        if (user !== viewer) return null;
        return {
          accountSecurityState: user.isEmailVerified || user.isPhoneNumberVerified ? 'SECURE' : 'UNVERIFIED',
        };
      },
    },
  },
  pages: {
    '/oauth2/signup': signUp,
    '/oauth2/social': exchangeCode,
    '/oauth2/social/authorize': serveConsent,
  },
  pageSettings: Object.fromEntries(SOCIAL_SETTINGS),
  thingsToTry: [
    {
      title: 'Log in on the web',
      hint: 'Try a wrong password, an unknown name, then "me" with "me-password".',
      path: '/wv/auth/login',
      before: [['set-page-settings', { otp_challenge_countries: [] }]],
    },
    {
      title: 'The same, with a one-time code',
      hint: 'The code shows on /service.',
      path: '/wv/auth/login',
      before: [['set-page-settings', { otp_challenge_countries: ['ROW'] }]],
    },
    {
      title: 'Sign up',
      hint: 'Try the names "abc", "_abcd" and "orla" first. The age step refuses anybody under 13.',
      path: '/wv/auth/signup',
    },
  ],
};
