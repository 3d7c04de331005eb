import type { ParsedVast } from '../../model';

export type ParseVast = (xml: string, bitrateCapKbps?: number) => ParsedVast;

/** Loads `parseVast` on demand: a feed without video ads never needs the XML reader. */
export const loadVastParser = async (): Promise<ParseVast> => (await import('./parse')).parseVast;
