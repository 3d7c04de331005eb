import type { Locator } from 'playwright-core';
import type { NativeView } from './views/tree';

/** The height of each text, and the place and size of each view with a test id. Transforms don't count. */
export type Layout = [name: string, ...numbers: number[]][];

/** The layout inside each of the elements, in the browser. */
export const layoutsIn = (elements: Locator): Promise<Layout[]> =>
  elements.evaluateAll((roots) => {
    function placeOf(element: HTMLElement): [x: number, y: number] {
      const parent = element.offsetParent as HTMLElement | null;
      if (!parent) return [element.offsetLeft, element.offsetTop];
      const [x, y] = placeOf(parent);
      return [x + element.offsetLeft - parent.scrollLeft, y + element.offsetTop - parent.scrollTop];
    }
    return roots.map((root) =>
      [...root.querySelectorAll<HTMLElement>('[dir=auto], [data-testid]')].flatMap((element): Layout => {
        const { testid } = element.dataset;
        const { offsetWidth, offsetHeight } = element;
        if (!offsetWidth) return [];
        if (testid) return [[`#${testid}`, ...placeOf(element), offsetWidth, offsetHeight]];
        return element.parentElement?.closest('[dir=auto]') ? [] : [[element.textContent, offsetHeight]];
      }),
    );
  });

/** The layout inside a view, on the phone. */
export const layoutIn = (root: NativeView): Layout =>
  [...root.subtree()].flatMap((view): Layout => {
    const { x, y, width, height } = view.boxInWindow;
    if (view === root || !width) return [];
    if (view.props.testID) return [[`#${view.props.testID}`, x, y, width, height]];
    return view.name === 'RCTText' ? [[view.text, height]] : [];
  });

/** In points. Browsers round the heights of lines with images. */
const TOLERANCE = 6;
const isOff = (errors: number[]) => errors.some((error) => Math.abs(error) > TOLERANCE);

/**
 * What differs of the elements that both have: their sizes, and their places, unless the element before is off by as much.
 * `exceptions` match the names that may differ, each after the `title`.
 */
export function* differences(
  title: string,
  browser: Layout,
  phone: Layout,
  exceptions: RegExp,
): Generator<string> {
  const left = [...browser];
  let shift: number[] | undefined;
  for (const [name, ...found] of phone) {
    const at = left.findIndex(([other]) => other === name);
    if (at < 0 || exceptions.test(`${title} ${name}`)) continue;
    const [[, ...expected] = []] = left.splice(at, 1);
    const errors = expected.map((number, axis) => (found[axis] ?? 0) - number);
    const [x = 0, y = 0] = shift ?? errors;
    const isText = errors.length === 1;
    if (!isText) shift = errors;
    const own = isText ? errors : errors.map((error, axis) => error - ([x, y][axis] ?? 0));
    if (isOff(errors) && isOff(own)) {
      yield `${title} ${name}: ${found.map(Math.round)}, in the browser ${expected.map(Math.round)}`;
    }
  }
}
