import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { moduleState } from '../../test/module-state';
import { join, takeState, useSheet } from './module-state.example';

const STATE_AFTER_LOADING = {
  isStarted: false,
  calls: [['first', { times: 0 }]],
  seen: [],
  waiting: [],
  gesture: { isActive: false },
  sheet: { isOpen: false },
  count: 2,
};

it.each(['a test', 'the next test', 'a third one'])(
  '%s finds the state that the modules had after loading',
  () => {
    expect(takeState()).toEqual(STATE_AFTER_LOADING);
  },
);

it.each(['the test that loads a module lazily', 'the next test'])(
  "%s finds that module's state, and what it changed in another one",
  async () => {
    const { count } = await import('./module-state.lazy-example');
    expect(count()).toBe(2);
    expect([...join('a test')]).toEqual(['first', 'lazy', 'a test']);
  },
);

it('the next file finds the modules, the page and the globals as this one did, and nothing goes on', async () => {
  const late = vi.fn();
  const { innerWidth } = window;
  const readPage = () => [
    document.documentElement.outerHTML,
    document.cookie,
    location.href,
    { ...localStorage },
    window.innerWidth,
    'left' in window,
    Dimensions.get('window').width,
  ];
  const before = readPage();

  takeState();
  document.body.append(document.createElement('p'));
  document.body.className = 'dark';
  Object.assign(document, { title: 'A title', cookie: 'a=b' });
  history.pushState(null, '', '/channel');
  localStorage.setItem('a', 'b');
  Object.assign(window, { left: true, innerWidth: innerWidth + 1 });
  Object.defineProperty(document.documentElement, 'clientWidth', { configurable: true, value: 844 });
  dispatchEvent(new Event('resize'));
  document.addEventListener('click', late);
  useSheet.subscribe(late);
  setTimeout(late);
  requestAnimationFrame(late);
  expect(Dimensions.get('window').width).toBe(844);
  moduleState.endFile();
  moduleState.beginFile(false);
  moduleState.endImports();
  moduleState.beforeTest();

  expect(readPage()).toEqual(before);
  expect(await import('./module-state.example')).toHaveProperty('takeState', takeState);
  expect(takeState()).toEqual(STATE_AFTER_LOADING);
  document.body.click();
  useSheet.setState({ isOpen: false });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(late).not.toHaveBeenCalled();
});
