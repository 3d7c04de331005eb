// Flags that the app core fixes at start-up and that features above this layer read.

/** A text flag: the variant of the feed's commerce indicators. */
export const COMMERCE_INDICATORS_FLAG = 'rn-feed-commerce-indicators';
export const MOCK_COMMERCE_INDICATORS_FLAG = 'rn-debug-mock-commerce-indicators';
export const STREAM_DISPLAY_ADS_FLAG = 'rn-stream-display-ads';
export const SPOOF_UNAVAILABLE_QUALITIES_FLAG = 'rn-debug-unavailable-qualities';
export const FEED_FOCUS_DEBUG_FLAG = 'rn-debug-feed-focus';
export const FEED_RESOLVER_BOX_DEBUG_FLAG = 'rn-debug-feed-resolver-box';
