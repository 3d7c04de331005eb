import { fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPush } from '#test/kit';
import { renderScreen } from '../../../test/kit/navigation';
import { ModViewScreen } from '.';

it('ModViewScreen offers a login to a moderator whose login has ended', () => {
  const route = { name: 'ModView', params: { channelID: '907' } } as const;
  const { currentRoute } = renderScreen(ModViewScreen, route, { push: createTestPush().client });
  fireEvent.click(screen.getByText('Log in'));
  expect(currentRoute().name).toBe('Login');
});
