import { useEffect } from 'react';
import * as v from 'valibot';
import { isRecord } from '#app/platform';
import { pageLogger } from '../core';
import { PortalBridgePlugin } from './bridge-plugin';

const logger = pageLogger.withCategory('Portals');

/** A value with each leaf replaced by its type. Event data can hold sign-in codes and tokens. */
function shapeOf(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(shapeOf);
  if (!isRecord(value)) return value === null ? 'null' : typeof value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, shapeOf(member)]));
}

/** An error without the received values, which the validator's own error quotes. */
function validationError(issues: readonly v.BaseIssue<unknown>[]): Error {
  const faults = issues.map((issue) => `${v.getDotPath(issue) ?? 'data'}: expected ${issue.expected}`);
  return new Error(`Invalid event data (${faults.join(', ')})`);
}

/**
 * Makes a hook that calls back with the validated data of one event of the app. Call it at module level. The hook
 * registers again whenever its callback changes.
 */
export function createPortalEventHook<Schema extends v.GenericSchema>(
  eventName: string,
  schemaOrFactory: Schema | (() => Schema),
) {
  const schema = typeof schemaOrFactory === 'function' ? schemaOrFactory() : schemaOrFactory;
  return function usePortalEvent(callback: (data: v.InferOutput<Schema>) => void): void {
    useEffect(() => {
      // Removal is asynchronous, so an event could otherwise reach both the old callback and the new one.
      let isCurrent = true;
      const handle = PortalBridgePlugin.addListener(eventName, (...args) => {
        if (!isCurrent) return;
        const result = v.safeParse(schema, args[0]);
        const shape = shapeOf(args);
        if (!result.success) {
          const error = validationError(result.issues);
          logger.errorAndReport(error, 'Failed to parse event args', { eventName, args: shape });
          return;
        }
        logger.debug(
          `PortalBridgeDebug - "${eventName}" listener callback triggered with args: ${JSON.stringify(shape)}.`,
        );
        callback(result.output);
      });
      return () => {
        isCurrent = false;
        void handle.then((registered) => registered.remove());
      };
    }, [callback]);
  };
}

/** A schema for a list that silently drops the elements which fail `itemSchema`. */
export const filteredArraySchema = <Item extends v.GenericSchema>(itemSchema: Item) =>
  v.pipe(
    v.array(v.unknown()),
    v.transform((items) =>
      items.flatMap((item): v.InferOutput<Item>[] => {
        const result = v.safeParse(itemSchema, item);
        return result.success ? [result.output] : [];
      }),
    ),
  );
