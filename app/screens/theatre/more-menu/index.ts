export { type MoreMenuEntry, moreMenuMessages, useMoreMenuEntries } from './entries';
