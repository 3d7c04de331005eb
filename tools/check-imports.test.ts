// @vitest-environment node
import { expect, it } from 'vitest';
import { faultOf, folderCycles } from './check-imports';

const T = 'app/screens/theatre';

it.each([
  ['app/chat/store/store.ts', '#app/platform', 'app/platform/index.ts', null],
  ['app/chat/store/store.ts', '../wire/parse', 'app/chat/wire/parse.ts', null],
  ['app/root/app.tsx', '#app/screens/theatre/chat', `${T}/chat/index.ts`, null],
  ['app/player/player.test.tsx', '#test/kit', 'test/kit/index.ts', null],
  [`${T}/theatre-screen.tsx`, './live', `${T}/live/index.ts`, null],
  ['app/components/list.tsx', '#app/chat', 'app/chat/index.ts', 'may not import app/chat'],
  ['app/chat/client.ts', '#app/player', 'app/player/index.ts', 'may not import app/player'],
  [`${T}/chat/panel.tsx`, '../stage', `${T}/stage/index.ts`, `may not import ${T}/stage`],
  [`${T}/live/a.ts`, '#app/screens/discovery-feed', 'app/screens/discovery-feed/index.ts', 'may not import'],
  ['web/platform/a.ts', '#web/core-ui', 'web/core-ui/index.ts', 'may not import web/core-ui'],
  ['app/new/a.ts', '#app/platform', 'app/platform/index.ts', 'has no row'],
  ['app/root/app.tsx', '../chat/store/store', 'app/chat/store/store.ts', 'enter app/chat by an index'],
  ['app/root/app.tsx', '../chat', 'app/chat/index.ts', 'enter app/chat by #app/'],
  ['app/chat/a.ts', '#app/chat/store', 'app/chat/store/index.ts', 'paths are relative'],
  ['app/player/player.tsx', '../../browser/player', 'browser/player.tsx', 'the app never imports browser/'],
])('faultOf: %s importing %s (%s): %s', (from, specifier, target, fault) => {
  expect(faultOf({ from, specifier, target })).toEqual(fault && expect.stringContaining(fault));
});

it('folderCycles finds a cycle through three sibling folders, and ignores tests and files of the parent', () => {
  const edge = (from: string, target: string) => ({
    from: `service/${from}`,
    specifier: '',
    target: `service/${target}`,
  });
  const chain = [edge('a/deep/x.ts', 'b/index.ts'), edge('b/y.ts', 'c/index.ts')];
  const harmless = [
    edge('c/z.test.ts', 'a/index.ts'),
    edge('c/z.ts', 'part.ts'),
    edge('part.ts', 'a/index.ts'),
  ];
  expect(folderCycles([...chain, ...harmless])).toEqual([]);
  const closing = edge('c/z.ts', 'a/types.ts');
  expect(folderCycles([...chain, closing])).toEqual([[...chain, closing]]);
});
