export type ErrorLevel = 'warning' | 'error' | 'fatal';

export interface ErrorReport {
  level: ErrorLevel;
  tags?: Record<string, string>;
  extra?: Record<string, unknown>;
  mechanism?: Record<string, unknown>;
  contexts?: Record<string, Record<string, unknown>>;
  fingerprint?: string[];
}

/** The way to the crash-report service. */
export interface ErrorReporter {
  report(error: unknown, report: ErrorReport): void;
}
