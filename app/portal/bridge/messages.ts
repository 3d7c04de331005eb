import { isRecord, parseJson } from '#app/platform';

/** The unit of every exchange between a portal page and the app. */
export interface PortalBridgeMessage {
  eventName: string;
  data: Record<string, unknown>;
}

/** What a flow makes of one message of its page. */
export type PortalParsedMessage<Outcome> = { kind: 'ready' } | { kind: 'outcome'; outcome: Outcome };

/** Parses a page's message; null for one that means nothing to the flow. */
export type PortalMessageParser<Outcome> = (text: string) => PortalParsedMessage<Outcome> | null;

type Handler<Outcome> = (data: PortalBridgeMessage['data']) => PortalParsedMessage<Outcome> | null;

function readBridgeMessage(text: string): PortalBridgeMessage | null {
  const message = parseJson(text);
  if (!isRecord(message) || typeof message.eventName !== 'string') return null;
  return { eventName: message.eventName, data: isRecord(message.data) ? message.data : {} };
}

/** Makes a flow's parser from its handlers by event name. */
export const makeMessageParser =
  <Outcome>(handlers: Record<string, Handler<Outcome>>): PortalMessageParser<Outcome> =>
  (text) => {
    const message = readBridgeMessage(text);
    if (!message || !Object.hasOwn(handlers, message.eventName)) return null;
    return handlers[message.eventName]?.(message.data) ?? null;
  };
