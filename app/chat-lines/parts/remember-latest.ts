/** Memoizes the last call: neighbouring lines often format the same time, which is expensive. */
export function rememberLatest<Args extends unknown[], Result>(
  answer: (...args: Args) => Result,
): (...args: Args) => Result {
  let latest: { args: Args; result: Result } | undefined;
  return (...args) => {
    if (!latest?.args.every((value, at) => value === args[at])) latest = { args, result: answer(...args) };
    return latest.result;
  };
}
