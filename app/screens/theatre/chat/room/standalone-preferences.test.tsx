import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { showPreference } from './animation-preferences';
import { useChatDisplaySettingsValue } from './display-preferences';

it("useChatDisplaySettingsValue follows the viewer's display preferences outside a theatre", () => {
  let settings: object | undefined;
  function Chat() {
    settings = useChatDisplaySettingsValue();
    return null;
  }
  renderWithProviders(<Chat />);
  expect(settings).toMatchObject({ emoteAnimationsEnabled: true, useHighContrastColors: true });
  act(() => showPreference(null, 'emoteAnimationsEnabled', false));
  expect(settings).toMatchObject({ emoteAnimationsEnabled: false });
});
