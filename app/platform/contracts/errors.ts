export type ErrorLevel = 'warning' | 'error' | 'fatal';

export interface ErrorReport {
  level: ErrorLevel;
  tags?: Record<string, string>;
  extra?: Record<string, unknown>;
  mechanism?: Record<string, unknown>;
  contexts?: Record<string, Record<string, unknown>>;
  fingerprint?: string[];
}

/** A step that led to a report. */
export interface Breadcrumb {
  category: string;
  message: string;
  level: 'debug' | 'info' | ErrorLevel;
  data?: Record<string, unknown>;
}

/** Sends errors to the crash-report service. */
export interface ErrorReporter {
  report(error: unknown, report: ErrorReport): void;
  addBreadcrumb?(breadcrumb: Breadcrumb): void;
}

/** What the app says of an error when it reports one. Tag names begin with "vx_". */
export interface ErrorReportOptions {
  level: ErrorLevel;
  componentName?: string;
  tags?: Record<string, string>;
  additionalInfo?: Record<string, unknown>;
  mechanism?: Record<string, unknown>;
  contexts?: Record<string, Record<string, unknown>>;
  fingerprint?: string[];
  isExpected?: boolean;
}

export type ReportError = (error: unknown, options: ErrorReportOptions) => void;
