export { SignupAgeVerification } from './signup-age-verification';
