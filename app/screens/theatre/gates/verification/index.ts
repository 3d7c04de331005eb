export { AgeVerificationFlow } from './flow';
