/*
 * Drives modals through the real page store: a test renders a page inside `ModalRoot`, opens a
 * component with `showModal` and then inspects the focus, the inert state or the calls made. The
 * remaining tests render `Modal` and `ModalHeader` directly.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { renderToStaticMarkup } from 'react-dom/server';
import { Link, MemoryRouter } from 'react-router';
import { afterEach, expect, it, vi } from 'vitest';
import { closeModal, pageLogger, showModal } from '#web/platform';
import { Modal, ModalCloser, ModalHeader, ModalRoot, useModalSize } from '.';
import type { ModalCloserProps } from './modal-closer';

afterEach(() => {
  // The open modal is held in the page store, not in the rendered tree, so it would carry over
  // into the next test.
  act(closeModal);
  vi.restoreAllMocks();
});

function Dialog(props: ModalCloserProps) {
  return (
    <Modal>
      <ModalHeader title="Title" />
      <Link to="/elsewhere">Leave</Link>
      <ModalCloser {...props} />
    </Modal>
  );
}

/**
 * The router is required, since both `Link` and `ModalCloser` read the location.
 */
function renderPage() {
  render(
    <MemoryRouter>
      <ModalRoot>
        <button type="button">Opener</button>
      </ModalRoot>
    </MemoryRouter>,
  );
  return screen.getByText<HTMLButtonElement>('Opener');
}

const closeButton = () => screen.getByRole('button', { name: 'Close modal' });
/**
 * Functions, because the elements they look up exist only once the modal is open.
 */
const ACTIONS = {
  escape: () => fireEvent.keyDown(document.body, { key: 'Escape' }),
  backdrop: () => fireEvent.mouseDown(document.querySelector('.js-modal-backdrop') as Element),
  panel: () => fireEvent.mouseDown(screen.getByText('Title')),
  navigation: () => fireEvent.click(screen.getByText('Leave')),
  click: () => fireEvent.click(closeButton()),
  press: () => fireEvent.mouseDown(closeButton()),
  // Button 2 is the secondary one. `press` sends the default, 0, the only button that
  // `closeOnMouseDown` reacts to.
  rightPress: () => fireEvent.mouseDown(closeButton(), { button: 2 }),
};

// `fireEvent.click` sends no mousedown, so `click` and `press` test separate handlers.
it.each<[keyof typeof ACTIONS, ModalCloserProps, boolean]>([
  ['escape', {}, true],
  ['escape', { ignoreEscKey: true }, false],
  ['backdrop', {}, false],
  ['backdrop', { closeOnBackdropClick: true }, true],
  ['panel', { closeOnBackdropClick: true, closeOnPageNavigation: true }, false],
  ['navigation', {}, false],
  ['navigation', { closeOnPageNavigation: true }, true],
  ['click', {}, true],
  ['press', {}, false],
  ['press', { closeOnMouseDown: true }, true],
  ['rightPress', { closeOnMouseDown: true }, false],
])('ModalCloser: %s with %j closes: %s', (action, props, closes) => {
  const onClose = vi.fn();
  renderPage();
  act(() => showModal(Dialog, { ...props, onClose }));
  ACTIONS[action]();
  // Comparing the number of calls as well shows that one action does not run `onClose` twice.
  expect([screen.queryByRole('dialog') === null, onClose.mock.calls.length]).toEqual([
    closes,
    Number(closes),
  ]);
});

it('ModalRoot makes the page inert, moves the focus to the dialog and gives it back', () => {
  const opener = renderPage();
  // The focus must be here before the modal opens, since the backdrop notes the active element
  // while it first renders.
  opener.focus();
  act(() => showModal(Dialog, {}));
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Title' }));
  expect(opener.closest('[inert]')).not.toBeNull();
  act(closeModal);
  expect([document.activeElement, opener.closest('[inert]')]).toEqual([opener, null]);
});

it('ModalRoot gives the focus to the group of an opener that was disabled meanwhile', () => {
  const opener = renderPage();
  const group = opener.parentElement as HTMLElement;
  // The fallback searches for the closest ancestor with `tabindex="-1"`. Here that is the page
  // element of `ModalRoot`.
  group.tabIndex = -1;
  opener.focus();
  act(() => showModal(Dialog, {}));
  // A disabled button refuses the focus, which forces the fallback.
  opener.disabled = true;
  act(closeModal);
  expect(document.activeElement).toBe(group);
});

it('ModalRoot reports a modal that throws, and keeps the page and later modals working', () => {
  const report = vi.fn();
  vi.spyOn(pageLogger, 'withCategory').mockReturnValue({ ...pageLogger, errorAndReport: report });
  // React logs caught render errors to the console too.
  vi.spyOn(console, 'error').mockReturnValue();
  const opener = renderPage();
  act(() =>
    showModal(() => {
      throw new Error('broken');
    }, {}),
  );
  expect([report.mock.calls.length, opener.isConnected, opener.closest('[inert]')]).toEqual([1, true, null]);
  // The failed boundary was unmounted with its modal, so this one starts with a fresh state.
  act(() => showModal(Dialog, {}));
  screen.getByRole('dialog');
});

it('Modal with maxWidth ignores its size, and never takes a role', () => {
  const Size = () => useModalSize();
  render(
    <Modal size="sm" maxWidth="40rem" role="alert">
      <Size />
    </Modal>,
  );
  expect(screen.getByRole('dialog').textContent).toBe('md');
});

it('ModalHeader keeps imageSrc inside one CSS string', () => {
  const markup = renderToStaticMarkup(<ModalHeader title="" imageSrc={'a\\"),url(b\n'} />);
  // The backslash becomes `\5c `, the quote `\22 ` and the line break `\a `. The space ends each
  // escape, and `&quot;` is merely the HTML form of the outer quotes.
  expect(markup).toContain('url(&quot;a\\5c \\22 ),url(b\\a &quot;)');
});
