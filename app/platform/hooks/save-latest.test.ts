// @vitest-environment node
import { expect, it, vi } from 'vitest';
import { setViewerIdentity } from '../viewer';
import { type Choice, saveLatest } from './save-latest';

/** A service whose responses the test sends. `shown` lists the choices on screen, the topmost last. */
function setUp() {
  const sent: unknown[] = [];
  const shown: unknown[] = [];
  const responses: { resolve(payload: object | null): void; reject(error: Error): void }[] = [];
  const choose = (value: boolean | string, rest?: Partial<Choice<object>>) =>
    saveLatest<object>({
      subject: 'follow/1',
      value,
      show() {
        shown.push(value);
        return () => shown.splice(shown.indexOf(value), 1);
      },
      send() {
        sent.push(value);
        return new Promise((resolve, reject) => responses.push({ resolve, reject }));
      },
      ...rest,
    });
  const respond = async (payload: object | null | Error = {}) => {
    await vi.waitFor(() => expect(responses).not.toHaveLength(0));
    const response = responses.shift();
    if (payload instanceof Error) response?.reject(payload);
    else response?.resolve(payload);
  };
  return { sent, shown, choose, respond };
}

it('saveLatest sends one choice after another, skips replaced ones and shows the last until it is saved', async () => {
  const { sent, shown, choose, respond } = setUp();
  const outcomes = [choose('a'), choose('b'), choose('c')];
  expect([sent, shown]).toEqual([['a'], ['c']]);
  await respond();
  expect(await outcomes[0]).toEqual({ status: 'replaced' });
  expect(shown).toEqual(['c']);
  await respond();
  expect(await Promise.all(outcomes.slice(1))).toEqual([
    { status: 'replaced' },
    { status: 'done', payload: {} },
  ]);
  expect([sent, shown]).toEqual([['a', 'c'], []]);
});

it.each([
  ['done', {}],
  ['refused', { error: 'NO' }],
])('saveLatest: a return to what is in flight shares its outcome (%s)', async (status, payload) => {
  const { sent, choose, respond } = setUp();
  const outcomes = [choose(true), choose(false), choose(true)];
  await respond(payload);
  const statuses = (await Promise.all(outcomes)).map((outcome) => outcome.status);
  expect([statuses, sent]).toEqual([['replaced', 'replaced', status], [true]]);
});

it.each([
  ['has it', async () => true, 'done'],
  ['lacks it', async () => false, 'unknown'],
  ['gives no response', () => Promise.reject(new Error('offline')), 'unknown'],
])('saveLatest reads after a lost response, and the service %s', async (_, isSaved, status) => {
  for (const loss of [new Error('offline'), null]) {
    const { choose, respond, shown } = setUp();
    const outcome = choose(true, { isSaved });
    await respond(loss);
    expect((await outcome).status).toBe(status);
    expect(shown).toEqual([]);
  }
});

it.each([
  ['accepted', { id: 1 }, { status: 'done', payload: { id: 1 } }],
  ['done already', { error: { code: 'UNCHANGED' } }, { status: 'done' }],
  ['refused', { error: { code: 'NO' } }, { status: 'refused', code: 'NO' }],
  ['lost too', null, { status: 'unknown', error: new Error('offline') }],
])('saveLatest sends again after a lost response, which is %s', async (_, second, outcome) => {
  const { sent, choose, respond } = setUp();
  const result = choose(true, { unchangedCode: 'UNCHANGED' });
  await respond(new Error('offline'));
  await respond(second);
  expect(await result).toMatchObject(outcome);
  expect(sent).toEqual([true, true]);
});

it('saveLatest sends again what the service lacks, and tells of a refusal', async () => {
  const { sent, choose, respond } = setUp();
  const result = choose(true, { isSaved: async () => false, resendsUnsaved: true });
  await respond(new Error('offline'));
  await respond({ error: { code: 'NO' } });
  expect([(await result).status, sent]).toEqual(['refused', [true, true]]);
});

it('saveLatest doesn’t send again for the next viewer what the service lacks', async () => {
  setViewerIdentity({ userId: '1' });
  const { sent, choose, respond } = setUp();
  const isSaved = async () => {
    setViewerIdentity({ userId: '2' });
    return false;
  };
  const result = choose(true, { isSaved, resendsUnsaved: true });
  await respond(new Error('offline'));
  // A second request would get no response.
  expect([(await result).status, sent]).toEqual(['replaced', [true]]);
});

it('saveLatest: a refusal without a code isn’t taken for "done already"', async () => {
  const { choose, respond } = setUp();
  const result = choose(true);
  await respond(new Error('offline'));
  await respond({ error: {} });
  expect((await result).status).toBe('refused');
});

it('saveLatest never sends a waiting choice for the next viewer, who need not wait for the former one', async () => {
  setViewerIdentity({ userId: '1' });
  const { sent, shown, choose, respond } = setUp();
  const former = [choose('a'), choose('b')];
  setViewerIdentity({ userId: '2' });
  expect(shown).toEqual([]);
  const next = choose('c');
  expect(sent).toEqual(['a', 'c']);
  await respond();
  await respond();
  expect((await Promise.all([...former, next])).map(({ status }) => status)).toEqual([
    'replaced',
    'replaced',
    'done',
  ]);
});

it('saveLatest goes on with the next choice when a response never comes', async () => {
  vi.useFakeTimers();
  const { sent, choose } = setUp();
  void choose('a');
  void choose('b');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sent).toEqual(['a', 'b']);
});
