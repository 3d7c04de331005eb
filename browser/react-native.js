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

/** react-native-web leaves a link's Enter key to the browser, which only follows links with an address. */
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

/** react-native-web removes the role of a covered dialog, but leaves `aria-modal`, which is invalid without it. */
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
