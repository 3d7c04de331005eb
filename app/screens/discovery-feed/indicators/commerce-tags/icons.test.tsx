/*
 * Renders the icon of a regular Zelvane under the light and the dark theme and looks for each
 * theme's colour in the markup.
 */
import { expect, it } from 'vitest';
import { darkTheme, lightTheme, ThemeProvider } from '#app/components';
import { renderWithProviders } from '#test/kit';
import { getCommerceIndicatorIcon } from './icons';

it.each([
  [lightTheme, '#9147ff'],
  [darkTheme, '#bf94ff'],
])('getCommerceIndicatorIcon colours a Zelvane for the theme that shows it: %#', (theme, color) => {
  // The icon is chosen outside the provider, so the colour can only come from the theme read while
  // rendering.
  const Icon = getCommerceIndicatorIcon({ kind: 'zelvane', level: 1, zelvaneType: '', isAllTimeHigh: false });
  const { container } = renderWithProviders(
    <ThemeProvider theme={theme}>
      <Icon />
    </ThemeProvider>,
  );
  expect(container.innerHTML).toContain(color);
});
