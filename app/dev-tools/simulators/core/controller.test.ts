import { expect, it, vi } from 'vitest';
import { createSimulatorController } from './controller';

it("createSimulatorController keeps a kind's successor, in its place, when the replaced simulator unregisters", () => {
  const controller = createSimulatorController<string>();
  const unregisterOld = controller.register({}, 'bar', () => false, 'old');
  controller.register({}, 'stack', () => false, 'old');
  const unregisterNew = controller.register({}, 'bar', (type) => type === 'poll', 'new');
  const listener = vi.fn();
  controller.subscribe(listener);

  unregisterOld();
  expect(listener).not.toHaveBeenCalled();
  expect(controller.getSnapshot()).toEqual({ channelID: 'new', kinds: ['bar', 'stack'] });
  expect(controller.request('poll')).toEqual([
    { kind: 'bar', fired: true },
    { kind: 'stack', fired: false },
  ]);

  unregisterNew();
  expect(listener.mock.calls).toEqual([[{ channelID: 'old', kinds: ['stack'] }]]);
});
