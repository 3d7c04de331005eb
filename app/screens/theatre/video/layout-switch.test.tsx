import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import type { PlayerAPI, SourceGroup } from '#app/player';
import { corvalePrefersClassicStageSetting, readNativeSetting } from '#app/settings';
import { TheatreStoreProvider, useMaybeTheatreStoreApi } from '#app/theatre-session';
import { useVideoLayoutSwitch, type VideoLayoutSwitchOptions } from './layout-switch';
import { sourceGroupIntentStore, useSourceGroupSync } from './source-groups';

const intents = sourceGroupIntentStore.getState;
const tracked: string[] = [];

beforeEach(() => {
  tracked.length = 0;
  intents().claimGroups(null);
  intents().releaseGroups(null);
});

function switchIn(options: Partial<VideoLayoutSwitchOptions>, wrapper?: typeof TheatreStoreProvider) {
  const { result } = renderHook(
    () => ({
      ...useVideoLayoutSwitch({
        trackUi: ({ subScreen, itemName, cellName = '' }) =>
          void tracked.push(`${subScreen} ${itemName} ${cellName}`.trim()),
        surface: 'viewModeBar',
        appliedGroup: 'landscape',
        theatreStage: 'classic',
        canSetLandscapeGroup: true,
        ...options,
      }),
      store: useMaybeTheatreStoreApi(),
    }),
    { wrapper },
  );
  return { ...result.current, preference: () => result.current.store?.getState().stagePreference };
}

it('useVideoLayoutSwitch changes the source group, the stage and the next theatre’s default', () => {
  const { toVertical, preference } = switchIn({}, TheatreStoreProvider);
  act(toVertical);
  expect([intents().intent, preference()]).toEqual(['portrait', 'corvale']);
  expect(readNativeSetting(corvalePrefersClassicStageSetting)).toBe(false);
  act(switchIn({ surface: 'settingsSheet', appliedGroup: 'portrait' }).toClassic);
  expect([intents().intent, readNativeSetting(corvalePrefersClassicStageSetting)]).toEqual([
    'landscape',
    true,
  ]);
  expect(tracked).toEqual(['chat go_to_vertical_view', 'player_settings video_layout go_to_classic_view']);
});

it('useVideoLayoutSwitch keeps the Corvale stage when it can show both source groups', () => {
  const corvale = { theatreStage: 'corvale', appliedGroup: 'portrait', splitViewEnabled: true } as const;
  const split = switchIn(corvale, TheatreStoreProvider);
  act(split.toClassic);
  expect([intents().intent, split.preference()]).toEqual(['landscape', null]);
  expect(switchIn({ ...corvale, casting: true }).checkedGroup).toBe('portrait');
});

it('useVideoLayoutSwitch does nothing for the applied group, unless another one was requested', () => {
  act(switchIn({ surface: 'settingsSheet' }).toClassic);
  expect(tracked).toEqual([]);
  intents().setAvailableGroups(['landscape', 'portrait']);
  intents().setIntent('portrait');
  act(switchIn({}).toClassic);
  expect(intents().intent).toBe('landscape');
});

it('useSourceGroupSync applies the source group that the viewer wants and the orientation allows', () => {
  const asked: SourceGroup[] = [];
  const apiRef = { current: { setSourceGroup: (group) => void asked.push(group) } as PlayerAPI };
  const availableGroups = ['landscape', 'portrait'] as const;
  const propsOf = (isPortrait: boolean) => ({ apiRef, initialGroup: 'portrait' as const, isPortrait });
  const { result, rerender, unmount } = renderHook(useSourceGroupSync, { initialProps: propsOf(true) });
  const sync = result.current;
  sync.prepare(apiRef.current);
  expect(asked.splice(0)).toEqual(['portrait']);
  sync.onSourceGroupChanged({ group: 'landscape', availableGroups });
  sync.onSourceGroupChanged({ group: 'portrait', availableGroups });
  rerender(propsOf(false));
  expect(asked).toEqual(['portrait', 'landscape']);
  sync.prepare(apiRef.current);
  expect(asked).toHaveLength(2);
  // Another theatre has opened before this one is gone.
  const next = {};
  intents().claimGroups(next);
  unmount();
  expect(intents().availableGroups).toEqual(availableGroups);
  intents().releaseGroups(next);
  expect(intents()).toMatchObject({ intent: 'landscape', availableGroups: [] });
});
