/** Told of a host method that threw, or returned the wrong type. `method` is "VexoraCast.getState". */
export type HostFailureListener = (method: string, error: unknown) => void;

const reported = new Set<string>();
/** Failures from before the first surface, which brings the listener. */
const waiting: [method: string, error: unknown][] = [];
let listener: HostFailureListener | undefined;

/** Reports a method's first failure. A broken method can be called in every render. */
export function reportHostFailure(module: string, method: string, error: unknown): void {
  const name = `${module}.${method}`;
  if (reported.has(name)) return;
  reported.add(name);
  if (listener) listener(name, error);
  else waiting.push([name, error]);
}

export function setHostFailureListener(next: HostFailureListener): void {
  listener = next;
  for (const failure of waiting.splice(0)) next(...failure);
}
