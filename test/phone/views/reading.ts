import { MODAL, type NativeView } from './tree';

const isHidden = ({ props }: NativeView) =>
  props.display === 'none' ||
  props.importantForAccessibility === 'no-hide-descendants' ||
  props.accessibilityElementsHidden === true;

/** The views at which a screen reader stops, in order. A window has an order of its own. */
function* stopsIn(view: NativeView): Generator<NativeView> {
  for (const child of view.children) {
    if (isHidden(child) || child.name === MODAL) continue;
    if (child.props.accessible || child.isTextInput || (child.isText && child.text.trim())) yield child;
    else yield* stopsIn(child);
  }
}

const describe = ({ name, text, props }: NativeView) =>
  `${props.accessibilityRole ?? name} "${props.accessibilityLabel ?? text}"`;

/** A heading, or a text that says what the window is about. */
const isName = ({ isText, props }: NativeView) =>
  props.accessibilityRole === 'header' || (isText && !props.accessibilityRole);

const isVisible = (control: NativeView) =>
  [...control.subtree()].some(({ isText, name }) => isText || /SVG|Image/.test(name));

/** A menu is named by the button that opens it. */
const isMenu = ({ props }: NativeView) => ['menu', 'radiogroup'].includes(String(props.accessibilityRole));

/** The open windows that don't begin with their name. Only a visible button may come before it: "Back" or "Close". */
export const unnamedWindows = (root: NativeView): string[] =>
  [...root.subtree()]
    .filter(({ name }) => name === MODAL)
    .flatMap((window) => {
      const [first, second] = stopsIn(window);
      if (!first || isName(first) || first.closest(isMenu)) return [];
      if (isVisible(first) && second && isName(second)) return [];
      const named = [...window.subtree()].find(({ props }) => props.testID);
      return [`The window of ${named?.props.testID} begins with the ${describe(first)}`];
    });

/** What is on the screen: each text, typed text, label and test id. */
export function contentsOf(root: NativeView): Set<string> {
  const contents = new Set<string>();
  const read = (view: NativeView): void => {
    const { display, testID, accessibilityLabel, text } = view.props;
    if (display === 'none') return;
    for (const name of [testID, accessibilityLabel, view.isTextInput && text, view.isText && view.text])
      if (name) contents.add(String(name));
    if (!view.isText) view.children.forEach(read);
  };
  read(root);
  return contents;
}
