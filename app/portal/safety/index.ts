export { acquireUsageLimitGate, useUsageLimitGateActive } from './usage-limit-gate';
