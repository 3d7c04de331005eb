export { SignedOut } from './signed-out';
