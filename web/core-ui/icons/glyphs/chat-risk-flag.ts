/*
 * Builds the chat risk flag icon from a single outline kept inline beside it.
 */
import { createGlyph, makeSourceIcon } from '../make-source-icon';

const PATHS = [
  'M6 3a2 2 0 0 0-2 2v16a1 1 0 1 0 2 0v-5h13.8a1.1 1.1 0 0 0 .9-1.75L17.23 9.5l3.45-4.75A1.1 1.1 0 0 0 19.8 3z',
];

export const SourceIconChatRiskFlag = makeSourceIcon(createGlyph('SourceIconChatRiskFlag', PATHS));
