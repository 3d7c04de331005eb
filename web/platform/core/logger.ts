import { EPPO_ENV, type Logger } from '#app/platform';
import { createLogger } from '#app/telemetry/portable';
import { reportCrash } from './crash-reports';

export interface PageLogger {
  /** Silent in release builds. */
  debug(message: string, data?: unknown): void;
  info(message: string, data?: unknown): void;
  warn(message: string, data?: unknown): void;
  /** Logs the error and sends it to the crash-report service. */
  errorAndReport(error: unknown, message: string, extra?: Record<string, unknown>): void;
  withCategory(name: string): PageLogger;
}

function createPageLogger(logger: Logger, category: string): PageLogger {
  return {
    debug(message, data) {
      if (EPPO_ENV !== 'production') logger.log('debug', message, data);
    },
    info: (message, data) => logger.log('info', message, data),
    warn: (message, data) => logger.log('warn', message, data),
    errorAndReport(error, message, extra) {
      logger.log('error', message, { error, ...extra });
      reportCrash(error, { level: 'error', tags: { vx_category: category }, extra: { message, ...extra } });
    },
    withCategory: (name) => createPageLogger(logger.withCategory(name), name),
  };
}

export const pageLogger = createPageLogger(createLogger('page'), 'page');
