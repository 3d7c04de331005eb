export type LogLevel = 'debug' | 'info' | 'warn' | 'error';

export interface Logger {
  log(level: LogLevel, message: string, data?: unknown): void;
  /** A logger whose lines carry this name behind the parent's, joined with a dot. */
  withCategory(name: string): Logger;
}
