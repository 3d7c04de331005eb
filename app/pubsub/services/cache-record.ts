/** A record written into the GraphQL cache by hand needs the type name that an answer brings along. */
export const cacheRecord = <T extends object>(typeName: string, fields: T): T => ({
  __typename: typeName,
  ...fields,
});
