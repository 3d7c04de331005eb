export { DropEarnedCallout } from './callout';
