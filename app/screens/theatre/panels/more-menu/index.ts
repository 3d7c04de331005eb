export { type MoreMenuEntry, useMoreMenuEntries } from './entries';
