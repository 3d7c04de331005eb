import * as v from 'valibot';
import { type PubsubMessage, pageLogger } from '../core';

/** The validated data of a push message of one type. Null for other types, and for a broken one, which is reported. */
export function readPushData<Schema extends v.GenericSchema>(
  message: PubsubMessage,
  type: string,
  schema: Schema,
): v.InferOutput<Schema> | null {
  if (message.type !== type) return null;
  const result = v.safeParse(schema, message.data);
  if (result.success) return result.output;
  const fields = result.issues.map((issue) => v.getDotPath(issue) ?? 'data');
  pageLogger.errorAndReport(new Error(`Invalid push message "${type}"`), 'Dropped a push message', {
    fields,
  });
  return null;
}
