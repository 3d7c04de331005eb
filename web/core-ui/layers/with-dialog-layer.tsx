/*
 * Wraps a content component in a `DialogLayer` and lets callers pass the props of both in one flat
 * object. `renderInDialogLayer` sorts them by name, using `SETTINGS`, and merges the layer's share
 * over the defaults. `withDialogLayer` binds a component and its defaults to that function.
 */
import type { ComponentType } from 'react';
import { displayNameOf } from '#web/platform';
import { DialogLayer, type DialogLayerSettings } from './dialog-layer';

export type DialogLayerDefaults = Pick<
  DialogLayerSettings,
  | 'options'
  | 'layerArrow'
  | 'disableCloseOnClickOut'
  | 'focusableCloseAtEnd'
  | 'keyboardArrowFocus'
  | 'role'
  | 'aria-modal'
>;

/**
 * Where both sides declare a name, the layer's type wins, and `Content` doesn't receive that prop.
 */
export type WithDialogLayerProps<Props> = Omit<Props, keyof DialogLayerSettings> & DialogLayerSettings;

/**
 * Types don't exist at run time, so the names are listed here. The `Record` type makes the
 * compiler reject a list that lacks a setting, which would otherwise end up in `Content`.
 */
const SETTINGS: Record<keyof DialogLayerSettings, true> = {
  show: true,
  anchorRef: true,
  options: true,
  positionerRef: true,
  layerArrow: true,
  onRequestClose: true,
  onEnterComplete: true,
  onExitComplete: true,
  transitionType: true,
  transitionDelay: true,
  transitionDuration: true,
  disableAriaHideApp: true,
  disableCloseOnClickOut: true,
  disableCloseOnEsc: true,
  disableFocusAfterRender: true,
  disableReturnFocusAfterClose: true,
  focusableCloseAtEnd: true,
  keyboardArrowFocus: true,
  portalClassName: true,
  role: true,
  'aria-modal': true,
  'aria-label': true,
  'aria-labelledby': true,
  'aria-describedby': true,
};

/** Renders `Content` in a `DialogLayer`. A null `layerArrow` or `aria-modal` in `props` removes the default one. */
export function renderInDialogLayer<Props extends object>(
  Content: ComponentType<Props>,
  defaults: DialogLayerDefaults,
  props: WithDialogLayerProps<Props>,
) {
  const settings: Record<string, unknown> = {};
  const content: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    // Undefined values are dropped, or an explicit `undefined` would overwrite a default in the
    // spread below. Null passes through.
    if (value !== undefined) (name in SETTINGS ? settings : content)[name] = value;
  }
  // A `popoverId` of "menu" labels the dialog by "menu-header" and describes it by "menu-body",
  // ahead of the caller's own ids. It still reaches `Content`.
  const { popoverId } = content;
  return (
    <DialogLayer
      {...defaults}
      {...settings}
      options={{ ...defaults.options, ...props.options }}
      layerArrow={props.layerArrow === null ? null : defaults.layerArrow}
      aria-labelledby={popoverId ? `${popoverId}-header` : props['aria-labelledby']}
      aria-describedby={popoverId ? `${popoverId}-body` : props['aria-describedby']}
    >
      <Content {...(content as Props)} />
    </DialogLayer>
  );
}

/** Makes a component that opens `Content` in a `DialogLayer`. It takes the props of both. */
/* @__NO_SIDE_EFFECTS__ */
export function withDialogLayer<Props extends object>(
  Content: ComponentType<Props>,
  defaults: DialogLayerDefaults = {},
) {
  // Each call creates a new component type, and React remounts on a changed type, so call
  // `withDialogLayer` outside of rendering.
  const WithDialogLayer = (props: WithDialogLayerProps<Props>) =>
    renderInDialogLayer(Content, defaults, props);
  WithDialogLayer.displayName = `withDialogLayer(${displayNameOf(Content)})`;
  return WithDialogLayer;
}
