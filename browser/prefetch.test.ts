/*
 * Checks that a prefetch, whether it succeeds or fails, settles accordingly and clears both
 * handlers of its picture.
 */
import { Image } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';

afterEach(() => void vi.unstubAllGlobals());

it.each(['onload', 'onerror'] as const)(
  'Image.prefetch lets go of a picture after its %s',
  async (outcome) => {
    const pictures: FakePicture[] = [];
    class FakePicture {
      onload: ((event: object) => void) | null = null;
      onerror: ((event: object) => void) | null = null;
      set src(_uri: string) {
        pictures.push(this);
        // The event has to come after the loader has returned its request, because the prefetch
        // callbacks pass that request to abort.
        setTimeout(() => this[outcome]?.({}));
      }
    }
    vi.stubGlobal('Image', FakePicture);
    const settled = await Image.prefetch('/a.png').then(
      () => 'onload',
      () => 'onerror',
    );
    expect(settled).toBe(outcome);
    expect(pictures).toMatchObject([{ onload: null, onerror: null }]);
  },
);
