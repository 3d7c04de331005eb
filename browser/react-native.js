// What libraries import from 'react-native' in a browser: react-native-web plus the few names it lacks.
import { createElement } from 'react';
import { Modal as ToolkitModal, Pressable as ToolkitPressable } from 'react-native-web';
import { installDirectMeasure } from './measure';

export * from 'react-native-web';
export { Text } from './aligned-text';
export { PixelRatio, StyleSheet, TextInput, useWindowDimensions } from './large-text';

installDirectMeasure();

const clickOnEnter = (event) => {
  if (event.key !== 'Enter' || event.repeat || event.target !== event.currentTarget) return;
  event.preventDefault();
  event.target.click();
};

/** The toolkit leaves the keyboard on links to the browser, which only knows those with an address. */
export const Pressable = (props) =>
  createElement(
    ToolkitPressable,
    props.accessibilityRole === 'link' ? { ...props, onKeyDown: clickOnEnter } : props,
  );

const onRoleChange = ([{ target }]) => {
  if (target.hasAttribute('role')) target.setAttribute('aria-modal', 'true');
  else target.removeAttribute('aria-modal');
};

const followRole = (dialog) => {
  if (dialog) new MutationObserver(onRoleChange).observe(dialog, { attributeFilter: ['role'] });
};

/** The toolkit takes the role of a dialog under another one, but leaves `aria-modal`, which only dialogs may have. */
export const Modal = (props) => createElement(ToolkitModal, { ...props, ref: followRole });

const absent = (name) =>
  new Proxy(
    {},
    {
      get: (_, member) => () => {
        throw new Error(
          `${name}.${String(member)} is native code: the browser needs a .web file in its place`,
        );
      },
    },
  );

export const TurboModuleRegistry = {
  get: () => null,
  // react-native-svg asks for this one as it loads.
  getEnforcing: (name) => (name === 'RNSVGSoundModule' ? { playTouchSound() {} } : absent(name)),
};
