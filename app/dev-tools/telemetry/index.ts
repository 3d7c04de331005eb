export { ErrorsDebugTab } from './errors-tab';
export { KavelDebugTab } from './kavel-tab';
export { LatencyDebugTab } from './latency-tab';
