const TEXT_FIELDS = {
  MF: 'model_family',
  RF: 'ranker_family',
  CG: 'candidate_source_id',
  CR: 'candidate_ranker_id',
  BL: 'blender_id',
  FC: 'feed_config_key',
} as const;
const RANK_FIELDS = { RK: 'rank', CRK: 'candidate_rank' } as const;

type FieldsOf<Table, Value> = { [Key in keyof Table as Table[Key] & string]: Value | null };

export type ModelTracking = Record<'response_id' | 'item_generation_id', string | null> &
  FieldsOf<typeof TEXT_FIELDS, string> &
  FieldsOf<typeof RANK_FIELDS, number>;

const toText = (value: string | undefined): string | null => (value && value !== 'UNK' ? value : null);

function toRank(value: string | undefined): number | null {
  const rank = Number.parseInt(value ?? '', 10);
  return Number.isNaN(rank) || rank === -1 ? null : rank;
}

/** Decodes a feed edge's id, such as "response:generation:MF|family:RK|3". Null for any other form. */
export function parseModelTrackingId(id: string | null | undefined): ModelTracking | null {
  const [responseId, generationId, ...parts] = (id ?? '').split(':');
  if (parts.length === 0 || parts.some((part) => !part.includes('|'))) return null;
  const values = new Map(parts.map((part) => part.split('|', 2) as [string, string]));
  const read = (fields: Record<string, string>, parse: (value: string | undefined) => unknown) =>
    Object.fromEntries(Object.entries(fields).map(([key, field]) => [field, parse(values.get(key))]));
  return {
    response_id: toText(responseId),
    item_generation_id: toText(generationId),
    ...read(TEXT_FIELDS, toText),
    ...read(RANK_FIELDS, toRank),
  } as ModelTracking;
}
