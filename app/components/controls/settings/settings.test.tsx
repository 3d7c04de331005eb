import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import {
  CheckboxSettingsListItem,
  SETTINGS_SECTION_LINE_TEST_ID,
  SettingsListItem,
  SettingsSectionCard,
} from '.';

it('SettingsSectionCard flattens fragments, skips empty children and keeps rows mounted', () => {
  const card = (hasFirst: boolean) => (
    <SettingsSectionCard>
      {hasFirst && (
        <>
          <SettingsListItem title="One" />
          <SettingsListItem title="Two" />
        </>
      )}
      {null}
      <SettingsListItem title="Three" />
    </SettingsSectionCard>
  );
  const lines = () => screen.queryAllByTestId(SETTINGS_SECTION_LINE_TEST_ID).length;
  const { rerender } = renderWithProviders(card(true));
  const last = screen.getByText('Three');
  expect(lines()).toBe(2);
  rerender(card(false));
  expect(lines()).toBe(0);
  expect(screen.getByText('Three')).toBe(last);
});

it.each([
  [false, [[], [false]]],
  [true, []],
])('settings rows with disabled=%s report %j', (disabled, calls) => {
  const onChange = vi.fn();
  renderWithProviders(
    <>
      <SettingsListItem title="Row" disabled={disabled} onPress={() => onChange()} />
      <CheckboxSettingsListItem title="Box" checked disabled={disabled} onToggle={onChange} />
    </>,
  );
  fireEvent.click(screen.getByRole('button'));
  fireEvent.click(screen.getByRole('checkbox'));
  expect(onChange.mock.calls).toEqual(calls);
});
