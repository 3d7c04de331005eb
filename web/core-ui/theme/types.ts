import type { CSSProperties } from 'react';

/** The values of an enum that is written as a constant record. */
export type ValueOf<Enum> = Enum[keyof Enum];

export type DataAttributes = { [name: `data-${string}`]: string | number | boolean | undefined };

/** An inline style that may set custom properties. */
export type StyleWithVariables = CSSProperties & { [name: `--${string}`]: string | number | undefined };
