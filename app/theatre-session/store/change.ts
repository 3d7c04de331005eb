/** Sets several fields of the store in one update. */
export type Change<Fields> = (fields: Partial<Fields>) => void;
