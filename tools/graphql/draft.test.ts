// @vitest-environment node
import { buildSchema, parse, validate } from 'graphql';
import { expect, it } from 'vitest';
import { draftSchema } from './draft';

const FILES = new Map([
  [
    'base.graphql',
    'scalar Time\nscalar Cursor\ntype PageInfo { hasNextPage: Boolean }\ntype Query { now: Time }\ntype Mutation\n',
  ],
  [
    'users.graphql',
    'extend type Query {\n  user(id: ID): User\n}\n\ntype User {\n  id: ID!\n  login: String\n}\n',
  ],
]);

const TEXTS = [
  `query Recap($login: String!, $sort: [Order!] = [NEWEST], $filter: RecapFilter) {
    user(login: $login) {
      login
      isLive
      startedAt
      picture(width: 50)
      recaps(first: 3, sort: $sort, filter: $filter) { edges { cursor node { id viewCount owner { login } } } }
      latest { __typename ... on Recap { id } ... on Clip { slug } }
    }
  }`,
  'mutation Publish($input: PublishInput!) { publish(input: $input) { recap { ...Part } error { code } } }',
  'fragment Part on Recap { clipIDs settings { size(unit: SECONDS, limits: {least: 3}) } }',
  'query Host { featuredUser { id login } raffle { id prize } }',
];

it('draftSchema adds to the schema all that the texts ask for, where it belongs, and nothing twice', () => {
  const { changed } = draftSchema(FILES, TEXTS, 'drafts.graphql');
  const files = new Map([...FILES, ...changed]);
  const schema = buildSchema([...files.values()].join('\n'));
  // A fragment alone counts as unused.
  const [query = '', ...rest] = TEXTS;
  expect(validate(schema, parse(query))).toEqual([]);
  expect(validate(schema, parse(rest.join('\n')))).toEqual([]);

  expect(changed.get('users.graphql')).toContain('user(id: ID, login: String): User');
  expect(changed.get('users.graphql')).toContain('  isLive: Boolean\n  startedAt: Time\n');
  expect(changed.get('drafts.graphql')).toContain('scalar PublishInput');
  // A query lies beside the type that it returns.
  expect(changed.get('users.graphql')).toContain('featuredUser: User');
  expect(changed.get('drafts.graphql')).toContain('extend type Query {\n  raffle: Raffle\n}');
  expect(draftSchema(files, TEXTS, 'drafts.graphql').added).toEqual([]);
});
