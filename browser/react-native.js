// What libraries import from 'react-native' in a browser: react-native-web plus the few names it lacks.
import { createElement, useEffect, useState } from 'react';
import { InteractionManager, Modal as ToolkitModal, Pressable as ToolkitPressable } from 'react-native-web';
import ImageLoader, { ImageUriCache } from 'react-native-web/dist/modules/ImageLoader';
import { installDirectMeasure } from './measure';

export * from 'react-native-web';
export { Text } from './aligned-text';
export { PixelRatio, StyleSheet, TextInput, useWindowDimensions } from './large-text';

installDirectMeasure();

// Lists render their next rows through it. Without this budget, in milliseconds, it waits for an idle moment, which a busy
// browser may not have for seconds: the rows stayed blank.
InteractionManager.setDeadline(50);

/**
 * Behind `Image.prefetch`. react-native-web's own keeps each picture in memory for good; this one leaves it to the
 * browser's cache.
 */
ImageLoader.prefetch = (uri) =>
  new Promise((resolve, reject) => {
    const request = ImageLoader.load(
      uri,
      () => {
        ImageLoader.abort(request);
        // Lets an `Image` show the picture in its first render.
        ImageUriCache.add(uri);
        ImageUriCache.remove(uri);
        resolve(true);
      },
      (error) => {
        ImageLoader.abort(request);
        reject(error);
      },
    );
  });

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

/**
 * react-native-web removes the role of a covered dialog, but leaves `aria-modal`, which is invalid without it. When an
 * `Activity` hides a window, it also takes the window's element off the page, and only another render makes a new one.
 */
export const Modal = (props) => {
  const [, setHidings] = useState(0);
  useEffect(() => () => setHidings((count) => count + 1), []);
  return createElement(ToolkitModal, { ...props, ref: followRole });
};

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
