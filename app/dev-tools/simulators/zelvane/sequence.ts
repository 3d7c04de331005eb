import { isRecord } from '#app/platform';

/** A message of the Zelvane topic, as the wire spells it. */
export interface ZelvaneWireMessage {
  type: string;
  data: unknown;
}

const SEQUENCE_FIELDS = new Map([
  ['zelvane-progression', 'sequence_id'],
  ['zelvane-shared-conversion', 'sequenceID'],
  ['zelvane-shared-merge-trains', 'sequenceID'],
]);

/** Numbers a copy of a message whose type the pipeline drops when it arrives out of order. */
export function stampSimulatedSequence(message: ZelvaneWireMessage, sequence: number): ZelvaneWireMessage {
  const field = SEQUENCE_FIELDS.get(message.type);
  if (!field || !isRecord(message.data)) return message;
  return { ...message, data: { ...message.data, [field]: sequence } };
}
