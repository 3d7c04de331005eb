export { createAvailabilityComponents } from './availability';
export { useCountryCodeFromIP } from './country-code';
export { useImpression } from './impression';
export { useViewerCountry } from './viewer-country';
export type { LatencyProps } from './with-latency-tracking';
export { type PageProps, withPageTracking } from './with-page-tracking';
export { type RouterProps, withRouter } from './with-router';
