import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { useChatAnimationPreferenceWriter, useChatDisplaySettingsValue, useEmoteRender } from '../room';
import { createEmoteProvider } from './emotes';

it('emotes stand still in lines, picker and suggestions once the viewer has turned their animation off', () => {
  let write: ReturnType<typeof useChatAnimationPreferenceWriter> | undefined;
  let animated: boolean[] = [];
  const [suggestion] =
    createEmoteProvider([{ id: '9', token: 'orlaWave' }]).getMatches('orla', false, 0) ?? [];
  // As in a profile's chat: without a theatre.
  function Chat() {
    write = useChatAnimationPreferenceWriter(undefined);
    animated = [useChatDisplaySettingsValue().emoteAnimationsEnabled, useEmoteRender().animated];
    return suggestion?.renderElement({ emphasized: false });
  }
  const { container } = renderWithProviders(<Chat />);
  const imageURL = () => container.querySelector('img')?.src;
  expect(animated).toEqual([true, true]);
  expect(imageURL()).toContain('/default/');
  act(() => write?.({ emoteAnimationsEnabled: false }));
  expect(animated).toEqual([false, false]);
  expect(imageURL()).toContain('/static/');
});

it('a smiley is suggested as it is typed, not by the pattern that is its token', () => {
  const provider = createEmoteProvider([{ id: '1', token: '\\:-?D' }]);
  expect(provider.getMatches(':d', false, 0)?.map(({ replacement }) => replacement)).toEqual([':D']);
  expect(provider.getMatches(':-', false, 0)).toBeNull();
});
