/** Keeps the last answer: lines that come together often ask for the same, and formatting times is dear. */
export function rememberLatest<Args extends unknown[], Result>(
  answer: (...args: Args) => Result,
): (...args: Args) => Result {
  let latest: { args: Args; result: Result } | undefined;
  return (...args) => {
    if (!latest?.args.every((value, at) => value === args[at])) latest = { args, result: answer(...args) };
    return latest.result;
  };
}
