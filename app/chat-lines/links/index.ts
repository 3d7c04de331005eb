export { openServiceLink, toWebAddress } from './links';
export { useOpenLink } from './use-open-link';
