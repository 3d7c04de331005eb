/*
 * Checks what a crash report contains when it leaves the app, and when none is sent. The first
 * tests call the beforeSend of the init options directly; the client tests run the whole path,
 * from an error handed to a reporter to the body of a request made through a mock. Sampling counts
 * and the flag of a successful start live in modules and outlast a test, so the sampling test has
 * error texts of its own and a single test calls initSentry.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { deviceConstants, setViewerIdentity } from '#app/platform';
import {
  buildSentryInitOptions,
  type CrashEvent,
  createCrashReportClient,
  createErrorReporter,
  getCrashJoinId,
  initSentry,
  type SentryInitOptions,
} from '.';

const BUILD = {
  platform: 'android',
  buildType: 'release',
  release: '1.2.3',
  dist: '77',
  commitSha: 'abc1234',
};
/**
 * The host and the closing 42 return in the envelope URL that the last test expects.
 */
const DSN = `https://${'0a'.repeat(16)}@reports.example/42`;

// beforeSend reads the device facts for each event, so they must be installed before an event
// passes through it.
beforeEach(() =>
  deviceConstants.install({ maker: 'Maker', model: 'Phone 9', osRelease: '15', apiLevel: 35 }),
);

test('buildSentryInitOptions: an event leaves with the device, without secrets, and of the viewer only the id', () => {
  const { beforeSend } = buildSentryInitOptions(BUILD);
  // The event's own model must win over the device's, while the manufacturer, which the event
  // lacks, is filled in.
  const event = beforeSend({
    user: { id: '7', email: 'mira@example.com' },
    contexts: { device: { model: 'Own' } },
    extra: { url: 'https://example.com/x?token=abc' },
  });
  expect(event).toEqual({
    user: { id: '7' },
    contexts: { device: { manufacturer: 'Maker', model: 'Own' }, os: { name: 'Android', version: '15' } },
    extra: { url: 'https://example.com/x?token=<redacted>' },
  });
  // Only a string id is kept, so a numeric one costs the event its whole user.
  expect(beforeSend({ user: { id: 7 } })).not.toHaveProperty('user');
});

test('buildSentryInitOptions: an error in a loop is sampled, other errors are not', () => {
  // New options don't mean new counts: they are kept per type and value for the whole module.
  const { beforeSend } = buildSentryInitOptions(BUILD);
  const eventOf = (value: string): CrashEvent => ({ exception: { values: [{ type: 'Error', value }] } });
  const sent = Array.from({ length: 40 }, () => beforeSend(eventOf('again'))).filter(Boolean);
  // Reports 1 to 10 go out, then numbers 20, 30 and 40, which makes 13.
  expect(sent).toHaveLength(13);
  expect(beforeSend(eventOf('once'))).not.toBeNull();
});

test("initSentry tries a failed start again, and doesn't repeat a good one", () => {
  const setTag = vi.fn();
  // Only the first call throws; later calls of the mock return normally.
  const init = vi.fn<(options: SentryInitOptions) => void>().mockImplementationOnce(() => {
    throw new Error('not yet');
  });
  const client = { init, getCurrentScope: () => ({ setTag }), captureException() {} };
  expect(initSentry(client, BUILD)).toBe(client);
  // The tags are set after init, so a start that throws there leaves none.
  expect(setTag).not.toHaveBeenCalled();
  initSentry(client, BUILD);
  initSentry(client, BUILD);
  // The second call starts the client, and the third returns early because that start succeeded.
  expect(init).toHaveBeenCalledTimes(2);
  expect(setTag.mock.calls).toEqual([
    ['vx_platform', 'android'],
    ['vx_commit_sha', 'abc1234'],
    ['vx_crash_join_id', getCrashJoinId()],
  ]);
});

test('createCrashReportClient sends nothing without an address', () => {
  const request = vi.fn();
  const client = createCrashReportClient(request);
  // The empty address replaces whichever one the options chose.
  client.init({ ...buildSentryInitOptions(BUILD), dsn: '' });
  createErrorReporter(client).report(new Error('x'), { level: 'error' });
  expect(request).not.toHaveBeenCalled();
});

test.each([
  ['Android', 'address at index.android.bundle', 'index.android.bundle'],
  ['iOS', 'address at /var/containers/5F1C/Vexora.app/script/main.jsbundle', 'main.jsbundle'],
])(
  'createCrashReportClient: %s reports name the script as its source map does',
  async (_system, file, name) => {
    const request = vi.fn(async (_url: string, _init: RequestInit) => new Response(''));
    const client = createCrashReportClient(request as typeof fetch);
    client.init({ ...buildSentryInitOptions(BUILD), dsn: DSN });
    const error = Object.assign(new Error('boom'), { stack: `Error: boom\n    at open (${file}:1:2345)` });
    createErrorReporter(client).report(error, { level: 'error' });
    await vi.waitFor(() => expect(request).toHaveBeenCalled());
    // The body has one JSON text per line: the envelope's head, the item's head, then the event at
    // index 2.
    const event = JSON.parse(String(request.mock.calls[0]?.[1].body).split('\n')[2] ?? '');
    expect(event.exception.values[0].stacktrace.frames).toEqual([
      { filename: name, function: 'open', lineno: 1, colno: 2345 },
    ]);
  },
);

test('createCrashReportClient: a report reaches the configured address, until the service rate-limits it', async () => {
  const request = vi.fn(async (_url: string, _init: RequestInit) => new Response('', { status: 429 }));
  const client = createCrashReportClient(request as typeof fetch);
  client.init({ ...buildSentryInitOptions(BUILD), dsn: DSN });
  client.getCurrentScope?.().setTag('vx_platform', 'android');
  client.addBreadcrumb?.({ category: 'http', message: 'GET /a?sig=0123', level: 'info' });
  setViewerIdentity({ userId: '7', login: 'mira' });

  const reporter = createErrorReporter(client);
  reporter.report(new TypeError('boom'), { level: 'fatal', tags: { vx_reason: 'x' }, extra: { n: 1 } });
  await vi.waitFor(() => expect(request).toHaveBeenCalledTimes(1));

  const [url, init] = request.mock.calls[0] ?? [];
  const [head, item, event] = String(init?.body)
    .split('\n')
    .map((line) => JSON.parse(line));
  expect(url).toBe('https://reports.example/api/42/envelope/');
  expect(head).toMatchObject({ event_id: event.event_id, dsn: DSN });
  expect(item).toEqual({ type: 'event' });
  expect(event).toMatchObject({
    level: 'fatal',
    release: '1.2.3',
    tags: { vx_platform: 'android', vx_reason: 'x' },
    extra: { n: 1 },
    user: { id: '7' },
    breadcrumbs: [{ message: 'GET /a?sig=<redacted>' }],
    exception: { values: [{ type: 'TypeError', value: 'boom', mechanism: { handled: true } }] },
  });
  // Frames run from the outermost call to the innermost, so the last one is where the error was
  // created.
  expect(event.exception.values[0].stacktrace.frames.at(-1).filename).toContain('sentry.test');

  // The 429 answer to the first report must silence the client, so the count of requests stays at
  // 1.
  reporter.report(new Error('too much'), { level: 'error' });
  await Promise.resolve();
  expect(request).toHaveBeenCalledTimes(1);
});
