/** Changes some fields of the store at once; whoever listens hears of them together. */
export type Change<Fields> = (fields: Partial<Fields>) => void;
