import type { Logger } from '#app/platform';

/** Writes to the console; each line begins with the category. */
export function createLogger(category: string): Logger {
  const prefix = `[${category}]`;
  return {
    log(level, message, data = '') {
      const channel = level === 'debug' ? 'log' : level;
      // Looked up at each call: developer tools replace the console's channels.
      const write = console[channel] ?? console.log;
      write.call(console, prefix, message, data);
    },
    withCategory: (name) => createLogger(`${category}.${name}`),
  };
}

/** The logger that the platform services hand out. */
export const rootLogger = createLogger('pemmaro');
