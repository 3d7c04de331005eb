import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'AgeVerification.title', defaultMessage: 'Verify your age' },
  close: { id: 'AgeVerification.close', defaultMessage: 'Close' },
  broken: { id: 'AgeVerification.broken', defaultMessage: 'Oops! Something went wrong.' },
  error: { id: 'AgeVerification.error', defaultMessage: 'Tech Issue' },
  errorWhy: {
    id: 'AgeVerification.errorWhy',
    defaultMessage:
      "We notice you're having trouble with the face scan. For your security, we limit daily attempts. Please try again tomorrow after 24 hours.",
  },
  fail: { id: 'AgeVerification.fail', defaultMessage: 'You are under the required age' },
  failLoggedIn: {
    id: 'AgeVerification.failLoggedIn',
    defaultMessage:
      'We were unable to verify that you meet the minimum age required to use Vexora. To ensure everyone in our community stays safe and to comply with local laws, your account will be logged out when you close this message. If you believe this is incorrect, you can file a customer support ticket.',
  },
  failLoggedOut: {
    id: 'AgeVerification.failLoggedOut',
    defaultMessage:
      'You have failed the age verification check and are not eligible to use Vexora. If you believe this is incorrect, you can file a customer support ticket.',
  },
  support: { id: 'AgeVerification.support', defaultMessage: 'Contact Customer Support' },
  pass: {
    id: 'AgeVerification.pass',
    defaultMessage: 'You have successfully verified your age and can proceed',
  },
});
