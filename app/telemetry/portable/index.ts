/** What the web pages share with the app. Nothing here may load react-native. */
export { createUpload } from '../analytics/upload';
export { createCrashReportClient } from '../crash/report-client';
export { errorSampling } from '../crash/sampling';
export type { CrashEvent } from '../crash/sentry';
export { createLogger } from '../logger';
