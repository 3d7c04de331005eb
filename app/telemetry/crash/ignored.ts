import { getNetworkType, lifecycle } from '#app/platform';

/** How the phone and the browser word a request that got no response. */
const NO_RESPONSE = /^(Network request failed|Failed to fetch)$/;

const isPhoneCutOff = () => getNetworkType() === 'none' || lifecycle().getState() === 'background';

/** Whether an error only means that the app cancelled the work itself, or that the phone cut its connections. */
export const isIgnoredError = (error: unknown): boolean =>
  error instanceof Error &&
  (error.name === 'AbortError' || (NO_RESPONSE.test(error.message) && isPhoneCutOff()));
