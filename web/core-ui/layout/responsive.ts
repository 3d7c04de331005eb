import type { Theme } from '../theme';

type BreakpointName = 'default' | 'xs' | 'sm' | 'md' | 'lg' | 'xl' | 'xxl';

/** One value for every width, or values by the breakpoint they start at. Where two apply, the later key wins. */
export type Responsive<Value> = Value | Partial<Record<BreakpointName, Value>>;

/** Values by the least width, in CSS pixels, of the nearest ancestor that has a `containerType`. */
export type ContainerQueries<Values> = readonly (Values & { minWidth: number })[];

/** CSS declarations, and the at-rule under which they apply. */
export interface ConditionalRule {
  condition: string;
  declarations: string;
}

export function mediaRules<Value extends string | number>(
  theme: Theme,
  value: Responsive<Value> | undefined,
  declare: (value: Value) => string,
): ConditionalRule[] {
  const byBreakpoint = typeof value === 'object' ? value : { default: value };
  return (Object.entries(byBreakpoint) as [BreakpointName, Value | undefined][]).flatMap(([name, entry]) => {
    if (entry === undefined) return [];
    const query = name === 'default' ? 'all' : `(min-width:${theme.tokens[`break-${name}`]})`;
    return { condition: `@media ${query}`, declarations: declare(entry) };
  });
}

export function containerRules<Values>(
  queries: ContainerQueries<Values> = [],
  declare: (values: Values) => string,
): ConditionalRule[] {
  return queries.map((entry) => ({
    condition: `@container (min-width:${Number(entry.minWidth)}px)`,
    declarations: declare(entry),
  }));
}

const classNames = new Map<string, string>();

/** A class for the rules, with its CSS. Equal rules get the same class, so React inserts their style sheet once. */
export function toStyleSheet(rules: readonly ConditionalRule[]): { className: string; css: string } {
  const template = rules.map(({ condition, declarations }) => `${condition}{&{${declarations}}}`).join('');
  const className = classNames.get(template) ?? `vx-responsive-${classNames.size}`;
  classNames.set(template, className);
  return { className, css: template.replaceAll('&', `.${className}`) };
}
