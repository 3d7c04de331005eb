/*
 * Checks the order and the number of viewability signals with a fake backend that writes each call
 * to a list. Tokens are numbered as sessions start, so the list shows which session a signal
 * belongs to.
 */
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { FeedAdOMSDKManager } from './viewability';

function createManager() {
  const signals: string[] = [];
  let sessions = 0;
  const manager = new FeedAdOMSDKManager({
    isMeasurementAvailable: async () => true,
    startSession: () => `s${++sessions}`,
    signalImpression: (token) => void signals.push(`${token} impression`),
    signalMediaEvent: (token, event, value) => void signals.push([token, event, value].join(' ').trim()),
    signalAdUserInteraction: noop,
    finishSession: (token) => void signals.push(`${token} finish`),
  });
  return { manager, signals };
}

const ad = { adPlacementId: 'slot', adPosition: 1, duration: 10 };

it('FeedAdOMSDKManager is silent before the impression, then catches up in order and repeats nothing', () => {
  const { manager, signals } = createManager();
  // No session exists yet, so this leaves no trace in the list.
  manager.signalImpression(ad);
  // The second start reuses the session: the signals below all carry `s1`.
  expect([manager.start(ad), manager.start(ad)]).toEqual(['single', 'single']);
  manager.onProgress(ad, { currentTime: 5, duration: 10 });
  manager.signalImpression(ad);
  manager.signalImpression(ad);
  manager.onProgress(ad, { currentTime: 5, duration: 0 });
  manager.onPause(ad);
  // A volume is signalled only when it changes, so 0, 0, 1 gives two signals. 5 of 10 passes the
  // first quartile and the midpoint, once each.
  for (const volume of [0, 0, 1]) manager.onProgress(ad, { currentTime: 5, duration: 10, volume });
  expect(signals).toEqual([
    's1 impression',
    's1 start 10',
    's1 volumeChange 0',
    's1 firstQuartile',
    's1 midpoint',
    's1 volumeChange 1',
  ]);
});

it("FeedAdOMSDKManager finishes a pod's previous ad when the next one starts", () => {
  const { manager, signals } = createManager();
  manager.start({ ...ad, numberOfAds: 2 });
  expect(manager.start({ ...ad, numberOfAds: 2, adPosition: 2 })).toBe('pod-2');
  expect(signals).toEqual(['s1 finish']);
  manager.finishAll();
  // The second call finds no open session, so `s2 finish` appears once.
  manager.finishAll();
  expect(signals).toEqual(['s1 finish', 's2 finish']);
});
