// @vitest-environment node
import { expect, it } from 'vitest';
import { faultOf } from './check-imports';

it.each([
  ['app/chat/store/store.ts', 'app/platform/index.ts', null],
  ['app/chat/store/store.ts', 'app/chat/wire/parse.ts', null],
  [
    'app/components/list.tsx',
    'app/chat/index.ts',
    'app/components may not import app/chat, which is not below it',
  ],
  ['app/chat/client.ts', 'app/player/index.ts', 'app/chat may not import app/player, which is not below it'],
  ['app/root/app.tsx', 'app/screens/theatre/index.ts', null],
  ['app/root/app.tsx', 'app/screens/theatre/chat/row.tsx', 'enter app/screens by an index'],
  ['app/player/player.tsx', 'browser/player.tsx', 'the app never imports browser/'],
  ['app/player/player.test.tsx', 'test/kit/index.ts', null],
])('%s importing %s', (from, target, fault) => {
  expect(faultOf(from, target)).toBe(fault);
});
