export { createAvailabilityComponents } from './availability';
export { type CustomLatencyEvent, useComponentLatency } from './component-latency';
export { useCountryCodeFromIP } from './country-code';
export { useImpression } from './impression';
export { isEUCountry, useViewerCountry } from './viewer-country';
export type { LatencyProps } from './with-latency-tracking';
export { type PageProps, withPageTracking } from './with-page-tracking';
export { type RouterProps, withRouter } from './with-router';
