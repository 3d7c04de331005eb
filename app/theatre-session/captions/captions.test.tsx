import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { keyValueStore } from '#app/platform';
import { TheatreStoreProvider, useTheatreStoreApi } from '../store';
import {
  BackgroundColorName,
  coerceStoredCaptionStyle,
  FontEdgeEffect,
  Opacity,
  PresetName,
  presetMap,
  resolveCaptionStyle,
  useCaptionPreferences,
} from '.';

const base = presetMap[PresetName.WhiteOnBlack];
const stored = new Map<string, string>();

beforeEach(() => {
  vi.useFakeTimers();
  stored.clear();
  keyValueStore.install({
    getItem: async (name) => stored.get(name) ?? null,
    setItem: async (name, value) => void stored.set(name, value),
    removeItem: async (name) => void stored.delete(name),
  });
});

it.each([
  [{ fontSize: 400 }, { fontSize: 32 }],
  [{ fontSize: '20' }, {}],
  [{ fontSize: Number.NaN }, {}],
  [{ edge: 'glow', fontOpacity: Opacity.Transparent, windowColorName: 'mauve' }, {}],
  [
    { edge: FontEdgeEffect.Drop, windowOpacity: Opacity.Solid, colour: 'red' },
    { edge: 'drop', windowOpacity: 'solid' },
  ],
  [null, {}],
  ['red', {}],
])('coerceStoredCaptionStyle uses what it can of a stored style: %j', (style, used) => {
  expect(coerceStoredCaptionStyle(style)).toEqual({ ...base, ...used });
});

it('resolveCaptionStyle renders no transparent colour, whatever its opacity', () => {
  const style = { ...base, windowColorName: BackgroundColorName.Transparent, windowOpacity: Opacity.Solid };
  expect(resolveCaptionStyle(style)).toMatchObject({
    window: { backgroundColor: 'transparent' },
    lineBox: { backgroundColor: 'rgba(0,0,0,0.75)' },
    text: { color: 'rgba(255,255,255,1)', textShadowColor: 'transparent' },
  });
});

async function openTheatre() {
  const theatre = renderHook(
    () => {
      useCaptionPreferences();
      return useTheatreStoreApi();
    },
    { wrapper: TheatreStoreProvider },
  );
  await act(() => vi.advanceTimersByTimeAsync(0));
  return { state: theatre.result.current.getState, leave: theatre.unmount };
}

it('useCaptionPreferences loads the viewer’s captions into each theatre, and stores a slider drag once', async () => {
  stored.set('captionsEnabled', 'true');
  stored.set('captionsStyle', JSON.stringify({ ...base, fontSize: 24 }));
  const { state, leave } = await openTheatre();
  expect(state()).toMatchObject({ captionsEnabled: true, captionStyle: { fontSize: 24 } });

  const storedSize = () => JSON.parse(stored.get('captionsStyle') ?? '').fontSize;
  state().setCaptionsEnabled(false);
  state().setCaptionStyle({ ...base, fontSize: 20 });
  await vi.advanceTimersByTimeAsync(100);
  state().setCaptionStyle({ ...base, fontSize: 18 });
  await vi.advanceTimersByTimeAsync(199);
  expect([stored.get('captionsEnabled'), storedSize()]).toEqual(['false', 24]);
  await vi.advanceTimersByTimeAsync(1);
  expect(storedSize()).toBe(18);

  state().setCaptionStyle({ ...base, fontSize: 12 });
  leave();
  await vi.advanceTimersByTimeAsync(0);
  expect(storedSize()).toBe(12);
  expect((await openTheatre()).state().captionStyle.fontSize).toBe(12);
});
