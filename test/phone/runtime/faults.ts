import type { Bundle } from './bundle';

const LOGGED_ERROR = /^(?:\{ )?\[(\w*Error: .*)\]$/;

/** Collects everything that went wrong on a phone: thrown errors, logged errors and warnings, foreign requests. */
export function createFaults({ sourcesOf }: Bundle) {
  const found = new Map<string, string>();

  function add(kind: string, error: unknown): void {
    // Not `instanceof Error`: the bundle has an `Error` of its own.
    const { message = String(error), stack = '' } = Object(error) as Partial<Error>;
    const [firstLine = ''] = message.trim().split('\n', 1);
    // React Native both logs and reports an error; unwrapped, the two count as one.
    const summary = firstLine.replace(LOGGED_ERROR, '$1');
    found.set(`${kind}: ${summary}`, `${stack}\n${message}`);
  }

  return {
    add,
    /** Runs a callback of the bundle, and records what it throws. */
    guard(kind: string, run: () => void): void {
      try {
        run();
      } catch (error) {
        add(kind, error);
      }
    },
    /** Returns the faults since the last call, each with the source lines of its stack. */
    take(): string[] {
      const described = [...found].map(([title, stack]) => [title, ...sourcesOf(stack)].join('\n    at '));
      found.clear();
      return described;
    },
  };
}

export type Faults = ReturnType<typeof createFaults>;
