export { ACCOUNT_CHECKUP_QUERY } from './account-checkup';
export { AuthForm } from './auth-form';
export { AuthPage, authPageviewProperties } from './auth-page';
export { AuthFlow, AuthHeading } from './core';
export { parsePhoneNumberParts } from './phone-number-parts';
