// @vitest-environment node
import { expect, it } from 'vitest';
import { handMadeGuardsIn } from './check-guards';

it.each([
  [
    'a ref around a mutation',
    1,
    `async function share() {
       if (isSharing.current) return;
       isSharing.current = true;
       await client.mutate({ mutation }).catch(noop);
       isSharing.current = false;
     }`,
  ],
  [
    'a set of ids, whose request is followed up',
    1,
    `function follow(id) {
       if (pending.current.has(id)) return;
       pending.current.add(id);
       void send(id).finally(() => pending.current.delete(id));
     }`,
  ],
  [
    'a request that only reads',
    0,
    `async function loadMore() {
       if (isLoading.current) return;
       isLoading.current = true;
       await fetchPage().catch(noop);
       isLoading.current = false;
     }`,
  ],
  [
    'a mark that stays after a success',
    0,
    `async function complete() {
       if (isDone.current) return;
       isDone.current = true;
       if (!(await send())) isDone.current = false;
     }`,
  ],
  ['a guard without a request', 0, 'function run() { isOn.current = true; draw(); isOn.current = false; }'],
])('handMadeGuardsIn: %s gives %i', (_, count, code) => {
  expect(handMadeGuardsIn(code)).toHaveLength(count);
});
