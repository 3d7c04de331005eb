import { expect, it, vi } from 'vitest';
import { trackSettingsChange } from './tracking';

const setting = (properties: object) => ['chat_client_setting_changed', { channel_id: '900', ...properties }];

it.each([
  [
    { gifsEnabled: false },
    { gifsEnabled: true },
    [setting({ setting_name: 'show_gifs', new_value: 'false' })],
  ],
  [{ gifsEnabled: undefined }, {}, []],
  [
    { chatFilterCategories: { S: true } },
    { chatFiltersEnabled: true, chatFilterCategories: { A: true } },
    [
      [
        'chat_filter_settings_changed',
        {
          chat_filter_is_active: true,
          from_menu: 'other',
          toggle_aggressive_language: false,
          toggle_explicit_language: true,
          toggle_identity_language: false,
          toggle_profane_language: false,
        },
      ],
    ],
  ],
] as const)('reports the change %j over %j', (change, current, events) => {
  const track = vi.fn();
  trackSettingsChange(track, change, current, '900');
  expect(track.mock.calls).toEqual(events);
});
