import { beforeAll, describe, expect, it, vi } from 'vitest';
import { moduleState } from '../../test/module-state';
import { join, takeState, useSheet } from './module-state.example';

it.each(['a test', 'the next test', 'a third one'])(
  '%s finds the state that the modules had after loading',
  () => {
    expect(takeState()).toEqual({
      isStarted: false,
      calls: [['first', { times: 0 }]],
      seen: [],
      waiting: [],
      gesture: { isActive: false },
      sheet: { isOpen: false },
      count: 2,
    });
  },
);

it.each(['the test that loads a module lazily', 'the next test'])(
  '%s finds what that module changed in another one',
  async () => {
    await import('./module-state.lazy-example');
    expect([...join('a test')]).toEqual(['first', 'lazy', 'a test']);
  },
);

describe('a module that a test loads lazily', () => {
  beforeAll(() => void vi.resetModules());

  it.each(['this test', 'the next test'])('%s finds the state that it had after loading', async () => {
    const lazy = await import('./module-state.example');
    expect(lazy.takeState).not.toBe(takeState);
    expect(lazy.takeState()).toMatchObject({ isStarted: false, calls: [['first', { times: 0 }]], count: 2 });
  });
});

it('the next file finds the page and the globals that this one found, and nothing goes on', async () => {
  const late = vi.fn();
  const { innerWidth } = window;
  const readPage = () => [
    document.documentElement.outerHTML,
    document.cookie,
    location.href,
    { ...localStorage },
    window.innerWidth,
    'left' in window,
  ];
  const before = readPage();

  document.body.append(document.createElement('p'));
  document.body.className = 'dark';
  Object.assign(document, { title: 'A title', cookie: 'a=b' });
  history.pushState(null, '', '/channel');
  localStorage.setItem('a', 'b');
  Object.assign(window, { left: true, innerWidth: innerWidth + 1 });
  document.addEventListener('click', late);
  useSheet.subscribe(late);
  setTimeout(late);
  requestAnimationFrame(late);
  moduleState.endFile();
  moduleState.beginFile(false);

  expect(readPage()).toEqual(before);
  document.body.click();
  useSheet.setState({ isOpen: true });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(late).not.toHaveBeenCalled();
  moduleState.endImports();
});
