// @vitest-environment node
import {
  getNamedType,
  getNullableType,
  isListType,
  parse,
  print,
  TypeInfo,
  visit,
  visitWithTypeInfo,
} from 'graphql';
import { expect, it } from 'vitest';
import { CACHE_TYPE_POLICIES } from '#app/graphql';
import { currentSchema } from '../../service/graphql/schema';
import { readTexts } from './texts';

it('a list whose records the cache stores without an id is selected by one document only', () => {
  // Each response replaces such a list, with all that another document has selected of it.
  const selections = new Map<string, Set<string>>();
  const types = new TypeInfo(currentSchema());
  const visitor = visitWithTypeInfo(types, {
    Field({ name, selectionSet }) {
      const type = getNullableType(types.getType());
      if (!selectionSet || !isListType(type)) return;
      if (CACHE_TYPE_POLICIES[getNamedType(type).name]?.keyFields !== false) return;
      const field = `${types.getParentType()?.name}.${name.value}`;
      selections.set(field, (selections.get(field) ?? new Set()).add(print(selectionSet)));
    },
  });
  for (const { texts } of readTexts().filter(({ file }) => file.startsWith('app')))
    for (const text of texts) visit(parse(text), visitor);
  expect(selections.size).toBeGreaterThan(0);
  expect([...selections].filter(([, { size }]) => size > 1)).toEqual([]);
});
