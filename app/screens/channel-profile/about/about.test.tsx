import { fireEvent, screen } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { endpoints, endpointsAt, links } from '#app/platform';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { PanelDescription } from './description';
import { isAllowedProfilePanelURL } from './link-rule';

const openURL = vi.fn(async (_url: string) => {});

beforeEach(() => {
  openURL.mockClear();
  endpoints.install(endpointsAt('https://m.vexora.example'));
  links.install({ openURL });
});

describe('isAllowedProfilePanelURL', () => {
  it.each([
    'https://other.example/zibs',
    'https://notvexora.example/zibs',
    'https://other.example/%E0%A4',
    'https://vexora.example@other.example/zibs',
    'https://vexora.example/productsx',
    'https://vexora.example/subscribe',
    'http://help.vexora.example/orla/subscriber',
    'https://vexora.example/a/zibs-checkout',
  ])('allows %s', (url) => expect(isAllowedProfilePanelURL(url)).toBe(true));

  it.each([
    'javascript:alert(1)',
    'mailto:orla@other.example',
    '/relative',
    'https://vexora.example/ZIBS/offers',
    'https://m.vexora.example/subs',
    'https://vexora.example/products/x',
    'https://vexora.example/orla/subscribe/gift',
    'https://vexora.example/a/zibs-checkout?pluq',
    'https://zibs.vexora.example/',
    'https://subs.vexora.example./anything',
    'https://vexora.example./zibs',
    'https://vexora.example/%7Aibs',
    'https://vexora.example/%E0%A4',
    'https://other.example@vexora.example\\zibs',
  ])('refuses %s', (url) => expect(isAllowedProfilePanelURL(url)).toBe(false));
});

describe('PanelDescription', () => {
  function show(description: string) {
    const onLinkPress = vi.fn();
    const { container } = renderWithProviders(
      <PanelDescription description={description} onLinkPress={onLinkPress} />,
    );
    return { container, onLinkPress };
  }

  it('opens and tracks an allowed link, and shows a refused one as text', () => {
    const { onLinkPress } = show(
      '- [Maps](https://other.example/?a=1&amp;b=2)\n- [Buy](https://vexora.example/zibs)',
    );
    fireEvent.click(screen.getByText('Buy'));
    fireEvent.click(screen.getByRole('link'));
    expect(openURL.mock.calls).toEqual([['https://other.example/?a=1&b=2']]);
    expect(onLinkPress).toHaveBeenCalledOnce();
  });

  it('opens a channel of the service in the app', () => {
    const openChannelProfile = vi.fn();
    installFakeHost({ VexoraRNHostNavigation: { openChannelProfile } });
    show('[My brother](https://vexora.example/pax)');
    fireEvent.click(screen.getByRole('link'));
    expect(openChannelProfile.mock.calls).toEqual([['pax']]);
    expect(openURL).not.toHaveBeenCalled();
  });

  it.each([
    ['**Tea** &amp; `a &amp; b` &#x41;&#66;', 'Tea & a &amp; b AB'],
    ['<img src=x onerror=alert(1)>', '<img src=x onerror=alert(1)>'],
    ['3. three\n4. four', '3.three4.four'],
    ['- [x] done\n\n- [ ] *to do*', '☑done☐to do'],
    ['![secret](file:///secret.png) shown', ' shown'],
  ])('renders %j as text only', (markdown, text) => {
    const { container } = show(markdown);
    expect(container.textContent).toBe(text);
    expect(container.querySelector('img')).toBeNull();
  });

  it('shows a text as typed whose marks would take the parser seconds', () => {
    const text = '**a**_b_'.repeat(400);
    expect(show(text).container.textContent).toBe(text);
  });
});
