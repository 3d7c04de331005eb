/** The payload of a mutation; null when the request failed or the response lacks it. */
export const payloadOf = <Data, Field extends keyof Data>(
  request: Promise<{ data?: Data | null }>,
  field: Field,
): Promise<NonNullable<Data[Field]> | null> =>
  request.then(
    ({ data }) => data?.[field] ?? null,
    () => null,
  );
