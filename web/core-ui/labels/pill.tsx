/*
 * Draws short coloured labels. A pill's type selects a background and a text colour token, which
 * go to the stylesheet as CSS variables on the text element. `NewPill` builds on `Pill` and adds
 * wording for screen readers.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { formatMessage } from '#web/platform';
import { HiddenText, TextElement, type TextElementProps } from '../layout';
import { type ColorTokenName, colorToken, type StyleWithVariables, type ValueOf } from '../theme';
import styles from './labels.module.css';

export const PillType = {
  Default: 'default',
  Notification: 'notification',
  Brand: 'brand',
  Info: 'info',
  Live: 'live',
  Error: 'error',
  Success: 'success',
  Overlay: 'overlay',
  Warning: 'warning',
  New: 'new',
  Subtle: 'subtle',
} as const;
export type PillType = ValueOf<typeof PillType>;

/**
 * The `Record` type makes the compiler demand a colour pair for each type, so a new `PillType` has
 * to be added here too.
 */
const COLORS: Record<PillType, [background: ColorTokenName, text: ColorTokenName]> = {
  default: ['color-background-pill', 'color-text-overlay'],
  notification: ['color-background-pill-notification', 'color-text-overlay'],
  brand: ['color-background-brand', 'color-text-pill'],
  info: ['color-background-info', 'color-text-pill'],
  live: ['color-fill-live', 'color-text-overlay'],
  error: ['color-background-error', 'color-text-pill'],
  success: ['color-background-success', 'color-text-pill'],
  overlay: ['color-background-overlay-alt', 'color-text-overlay'],
  warning: ['color-background-warn', 'color-text-pill'],
  new: ['color-background-pill-new', 'color-text-pill'],
  subtle: ['color-background-pill-subtle', 'color-text-pill'],
};

/**
 * `type` is taken out of the text element's props because here it names a colour pair, and the
 * text comes in as `label`.
 */
export interface PillProps extends Omit<TextElementProps, 'type' | 'children'> {
  label: ReactNode;
  type?: PillType;
}

/** A short coloured label. */
export function Pill({
  label,
  type = 'info',
  transform = 'uppercase',
  className = 'vx-pill',
  style,
  ...rest
}: PillProps) {
  // For "live" this gives `color-fill-live` behind `color-text-overlay`.
  const [background, text] = COLORS[type];
  const colors: StyleWithVariables = {
    '--pill-background': colorToken(background),
    '--pill-color': colorToken(text),
  };
  // The caller's `style` comes last and can override the two variables. A caller's `className`
  // replaces the default "vx-pill" but keeps the module's class.
  return (
    <TextElement
      as="span"
      fontWeight="semibold"
      transform={transform}
      {...rest}
      className={clsx(styles.pill, className)}
      style={{ ...colors, ...style }}
    >
      {label}
    </TextElement>
  );
}

const OWNER = { _: 'NewPill' };

/**
 * The default texts are looked up during rendering, and only for props that are undefined; a null
 * `label` stays empty.
 */
export function NewPill({
  label = formatMessage('New', OWNER),
  assistiveText = formatMessage('This is a new item', OWNER),
}: {
  label?: ReactNode;
  assistiveText?: string;
}) {
  // The pill is hidden from screen readers so that they read the fuller hidden text alone, not
  // both.
  return (
    <>
      <HiddenText>{assistiveText}</HiddenText>
      <Pill type="new" label={label} aria-hidden />
    </>
  );
}
