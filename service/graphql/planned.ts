import type { Answer, Operation } from '../part';

/** What a test or a person wants of an answer to come. Everything is optional, and everything given applies. */
export interface PlannedAnswer {
  /** The name of the operation. None: whichever comes next. */
  operation?: string;
  /** How many answers. */
  times?: number;
  /** Milliseconds to wait before answering. */
  delay?: number;
  /** Answers with an error in place of the data; with `path`, with the data but for this one field. */
  error?: string;
  /** "followUser.follow" */
  path?: string;
  /** Answers with this data, and runs nothing. */
  data?: Record<string, unknown>;
  /** Stops the operation until the viewer passes a challenge of this kind: "phone-verification". */
  challenge?: string;
  /** The HTTP status of the whole answer. */
  status?: number;
  /** Ends the connection without an answer. */
  cut?: boolean;
  /** Runs the operation first, so that only its response is lost. Alone, it cuts the connection. */
  after?: boolean;
}

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Sets one field of an answer to null and says so among its errors. */
function spoil({ data, errors = [], ...rest }: Answer, path: string, message: string): Answer {
  const keys = path.split('.');
  const copy = structuredClone(data) ?? {};
  const owner = keys
    .slice(0, -1)
    .reduce<Record<string, unknown> | undefined>(
      (value, key) => value?.[key] as Record<string, unknown> | undefined,
      copy,
    );
  if (owner) owner[keys.at(-1) ?? ''] = null;
  return {
    ...rest,
    data: copy,
    errors: [...errors, { message, path: keys.map((key) => (/^\d+$/.test(key) ? Number(key) : key)) }],
  };
}

/** Keeps the planned answers until their operation comes. */
export function createPlan() {
  let planned: (PlannedAnswer & { times: number })[] = [];

  return {
    add(answer: PlannedAnswer) {
      const { after, error, path, data, challenge, status, times = 1 } = answer;
      const isOnlyAfter = after && !(error || path || data || challenge || status);
      planned.push({ cut: isOnlyAfter, ...answer, times: Number(times) });
    },
    clear() {
      planned = [];
    },

    /** What is planned for this operation, which uses it up. */
    take({ operationName }: Operation): PlannedAnswer | undefined {
      const answer = planned.find(({ operation }) => !operation || operation === operationName);
      if (answer && --answer.times <= 0) planned = planned.filter((other) => other !== answer);
      return answer;
    },

    async apply(answer: PlannedAnswer, run: () => Promise<Answer>): Promise<Answer> {
      const early = answer.after ? await run() : null;
      if (answer.delay) await wait(Number(answer.delay));
      if (answer.cut) return {};
      if (answer.challenge) {
        const challenge = {
          type: 'challenge-gates',
          kind: answer.challenge,
          'challenge-id': 'challenge-1',
          origin: 'service',
          'challenge-content': '',
        };
        return { data: null, extensions: { challenge } };
      }
      if (answer.data) return { data: answer.data };
      if (answer.error && !answer.path) return { data: null, errors: [{ message: answer.error }] };
      const result = early ?? (await run());
      return answer.path ? spoil(result, answer.path, answer.error ?? 'service error') : result;
    },
  };
}
