import { createAnalyticsClient } from '#app/telemetry';
import { compare, heapInUse, report } from './harness';

const session = { isLoggedIn: true, userId: '7', login: 'mira', deviceId: 'd1', appSessionId: 'a1' };
const propertiesOf = (index: number) => ({ item_name: 'row', screen_name: 'browse', index });

const createClient = (request: () => Promise<unknown>) =>
  createAnalyticsClient({
    endpoint: '',
    clientId: '',
    deviceId: 'd1',
    getSession: () => session,
    request,
    logger: { log() {}, withCategory: () => null as never },
  });

const EVENTS = 100_000;

await compare({
  name: '100,000 tracked events against array appends',
  ours() {
    const client = createClient(async () => {});
    for (let index = 0; index < EVENTS; index++) client.track('ui_interaction', propertiesOf(index));
  },
  baseline() {
    const list: unknown[] = [];
    for (let index = 0; index < EVENTS; index++) {
      list.push({ event: 'ui_interaction', properties: propertiesOf(index) });
    }
    return list;
  },
});

/** The heap at the start and after each fifth of a million events. */
async function heapOver(request: () => Promise<unknown>): Promise<string> {
  const client = createClient(request);
  const sizes: number[] = [];
  for (let index = 0; index <= 1_000_000; index++) {
    client.track('ui_interaction', propertiesOf(index));
    if (index % 1_000 === 0) await new Promise((resolve) => setTimeout(resolve, 0));
    if (index % 200_000 === 0) sizes.push(heapInUse());
  }
  return `${sizes.map((size) => size.toFixed(0)).join(' ')} MB`;
}

report(
  'heap over a million events, every upload fails',
  await heapOver(() => Promise.reject(new Error('dead'))),
);
report('heap over a million events, no upload ends', await heapOver(() => new Promise(() => {})));
