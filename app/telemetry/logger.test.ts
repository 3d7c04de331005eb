// @vitest-environment node
import { expect, test, vi } from 'vitest';
import { createLogger } from './logger';

test('createLogger begins each line with its category, and writes to the channel of its level', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const logger = createLogger('C').withCategory('a').withCategory('b');
  logger.log('debug', 'hello');
  logger.log('warn', 'careful', { n: 1 });
  vi.stubGlobal('console', { log });
  logger.log('error', 'no channel');
  vi.unstubAllGlobals();
  expect(log.mock.calls).toEqual([
    ['[C.a.b]', 'hello', ''],
    ['[C.a.b]', 'no channel', ''],
  ]);
  expect(warn).toHaveBeenCalledWith('[C.a.b]', 'careful', { n: 1 });
});
