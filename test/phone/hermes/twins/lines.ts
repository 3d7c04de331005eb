import { ask } from './remote';

/** The module itself imports half the app for these names. */
export const EFFECTS = ask<string[]>('effects');
