// @vitest-environment node
import { expect, it } from 'vitest';
import { messagesOf } from './check-messages';

it('messagesOf finds the messages of objects and elements, however their texts are written', () => {
  const code = `
    const END = 'again';
    const messages = defineMessages({
      a: { id: 'A.a', defaultMessage: 'Try ' + END },
      b: { defaultMessage: \`Don't\`, id: 'A.b', description: 'x' },
      c: { id: \`A.\${name}\`, defaultMessage: 'unknown id' },
    });
    const Title = () => <FormattedMessage id="A.c" defaultMessage={'{count} views'} values={{ id: 'x' }} />;
  `;
  expect(messagesOf(code)).toEqual([
    { id: 'A.a', text: 'Try again' },
    { id: 'A.b', text: "Don't" },
    { id: 'A.c', text: '{count} views' },
  ]);
});
