import { md5 } from '@noble/hashes/legacy.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { clock, toSemverAppVersion } from '#app/platform';
import type { AssignmentLogger, SubjectAttributes } from './exposures';
import type { AssignmentClient } from './flags';

interface Condition {
  attribute: string;
  operator: string;
  value: unknown;
}

interface Split {
  variationKey: string;
  /** Selects the subjects that get the variation: they fall into a range of every shard. */
  shards: { salt: string; ranges: { start: number; end: number }[] }[];
  extraLogging?: { holdoutKey?: string; holdoutVariation?: string };
}

interface Allocation {
  key: string;
  startAt?: string;
  endAt?: string;
  /** The allocation applies if all conditions of at least one rule match, or if there are no rules. */
  rules?: { conditions: Condition[] }[];
  splits: Split[];
  doLog?: boolean;
}

interface FlagDefinition {
  enabled: boolean;
  variationType: string;
  variations: Record<string, { key: string; value: unknown }>;
  allocations: Allocation[];
  totalShards: number;
  entityId?: number;
}

/**
 * The cached assignment of a flag. Screens read flags on every render, nearly always for the same subject.
 */
interface Answer {
  subject: string;
  attributes: SubjectAttributes;
  /** The assigned value; undefined when the flag has nothing for the subject. */
  value: unknown;
  /** When an allocation next begins or ends, in epoch milliseconds. The cached value is valid until then. */
  validUntil: number;
}

export interface OfflineInitOptions {
  flagsConfiguration: Readonly<Record<string, unknown>>;
  /** Always false: the configuration's names and values must be in plain text. */
  isObfuscated: false;
  assignmentLogger: AssignmentLogger;
}

export type OfflineInit = (options: OfflineInitOptions) => AssignmentClient;

/** Versions get three parts: "1.10.0" is later than "1.9", and "1.9.0" is the same. */
const toComparable = (value: unknown): string => toSemverAppVersion(String(value)) || String(value);

function compare(value: unknown, limit: unknown): number {
  const [a, b] = [Number(value), Number(limit)];
  if (!Number.isNaN(a) && !Number.isNaN(b)) return a - b;
  return toComparable(value).localeCompare(toComparable(limit), 'en', { numeric: true });
}

const isOneOf = (value: unknown, list: unknown) =>
  (list as unknown[]).some((item) => String(item) === String(value));
const isMatch = (value: unknown, pattern: unknown) => new RegExp(String(pattern)).test(String(value));

const OPERATORS = new Map<string, (value: unknown, expected: unknown) => boolean>([
  ['ONE_OF', isOneOf],
  ['NOT_ONE_OF', (value, list) => !isOneOf(value, list)],
  ['MATCHES', isMatch],
  ['NOT_MATCHES', (value, pattern) => !isMatch(value, pattern)],
  ['GT', (value, limit) => compare(value, limit) > 0],
  ['GTE', (value, limit) => compare(value, limit) >= 0],
  ['LT', (value, limit) => compare(value, limit) < 0],
  ['LTE', (value, limit) => compare(value, limit) <= 0],
]);

function holds(
  { attribute, operator, value: expected }: Condition,
  subject: string,
  attributes: SubjectAttributes,
) {
  const value = Object.hasOwn(attributes, attribute)
    ? attributes[attribute]
    : attribute === 'id'
      ? subject
      : null;
  const isMissing = value === null || value === undefined;
  if (operator === 'IS_NULL') return isMissing === expected;
  return !isMissing && (OPERATORS.get(operator)?.(value, expected) ?? false);
}

const matchesRules = (rules: Allocation['rules'], subject: string, attributes: SubjectAttributes) =>
  !rules?.length ||
  rules.some(({ conditions }) => conditions.every((condition) => holds(condition, subject, attributes)));

/** The shard of a subject. The service computes it in the same way, so that an arm is the same on every device. */
function shardOf(salt: string, subject: string, totalShards: number): number {
  const hash = md5(utf8ToBytes(`${salt}-${subject}`));
  return new DataView(hash.buffer, hash.byteOffset).getUint32(0) % totalShards;
}

const isInSplit = (split: Split, subject: string, totalShards: number) =>
  split.shards.every(({ salt, ranges }) => {
    const shard = shardOf(salt, subject, totalShards);
    return ranges.some(({ start, end }) => start <= shard && shard < end);
  });

const VARIATION_TYPES = new Map<string, (value: unknown) => boolean>([
  ['BOOLEAN', (value) => typeof value === 'boolean'],
  ['STRING', (value) => typeof value === 'string'],
  ['NUMERIC', (value) => typeof value === 'number'],
  ['INTEGER', Number.isInteger],
  ['JSON', (value) => typeof value === 'object' && value !== null],
]);

/** Reads a variation's value. The service writes the values of JSON flags as text. */
function readVariation(type: string, value: unknown): unknown {
  const read = type === 'JSON' && typeof value === 'string' ? JSON.parse(value) : value;
  return VARIATION_TYPES.get(type)?.(read) ? read : undefined;
}

/** Starts an assignment client from a configuration alone; it never asks the service. */
export function offlineInit({ flagsConfiguration, assignmentLogger }: OfflineInitOptions): AssignmentClient {
  const flags = new Map(
    Object.entries(flagsConfiguration as Record<string, FlagDefinition | null>).map(([name, definition]) => [
      name,
      { definition, answer: undefined as Answer | undefined },
    ]),
  );

  function evaluate(
    name: string,
    flag: FlagDefinition,
    subject: string,
    attributes: SubjectAttributes,
  ): Answer {
    const answer: Answer = { subject, attributes, value: undefined, validUntil: Number.POSITIVE_INFINITY };
    if (!flag.enabled) return answer;
    const now = clock().now();

    /** Whether the time has passed. If not, the cached assignment expires then. */
    const hasPassed = (time: string) => {
      const at = Date.parse(time);
      if (at > now) answer.validUntil = Math.min(answer.validUntil, at);
      return at <= now;
    };

    for (const allocation of flag.allocations) {
      const { startAt, endAt, rules, splits } = allocation;
      if (endAt && hasPassed(endAt)) continue;
      if (startAt && !hasPassed(startAt)) continue;
      if (!matchesRules(rules, subject, attributes)) continue;
      const split = splits.find((candidate) => isInSplit(candidate, subject, flag.totalShards));
      if (!split) continue;

      answer.value = readVariation(flag.variationType, flag.variations[split.variationKey]?.value);
      if (answer.value !== undefined && allocation.doLog !== false) {
        assignmentLogger.logAssignment({
          subject,
          featureFlag: name,
          allocation: allocation.key,
          experiment: `${name}-${allocation.key}`,
          variation: split.variationKey,
          subjectAttributes: attributes,
          holdoutKey: split.extraLogging?.holdoutKey,
          holdoutVariation: split.extraLogging?.holdoutVariation,
          entityId: flag.entityId,
        });
      }
      break;
    }
    return answer;
  }

  function read<T>(type: string) {
    return (name: string, subject: string, attributes: SubjectAttributes, defaultValue: T): T => {
      const flag = flags.get(name);
      const kind = flag?.definition?.variationType;
      // A read of another kind makes no assignment. A whole number is a number, too.
      if (!flag?.definition || (kind !== type && !(kind === 'INTEGER' && type === 'NUMERIC')))
        return defaultValue;
      let { answer } = flag;
      if (
        answer?.subject !== subject ||
        answer.attributes !== attributes ||
        (answer.validUntil !== Number.POSITIVE_INFINITY && answer.validUntil <= clock().now())
      ) {
        answer = evaluate(name, flag.definition, subject, attributes);
        flag.answer = answer;
      }
      return (answer.value as T | undefined) ?? defaultValue;
    };
  }

  return {
    getBooleanAssignment: read('BOOLEAN'),
    getStringAssignment: read('STRING'),
    getNumericAssignment: read('NUMERIC'),
    getIntegerAssignment: read('INTEGER'),
    getJSONAssignment: read('JSON'),
  };
}
