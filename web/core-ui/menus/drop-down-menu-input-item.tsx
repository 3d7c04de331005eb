/*
 * Renders a form control as a menu row, with an optional figure and a hint below. The caller's
 * props are merged with the id, description and role into `control`, which goes to the component
 * that `type` selects. The id holds the parts together: a switch's label points to it, and the
 * hint's id is derived from it.
 */
import { clsx } from 'clsx';
import { useId } from 'react';
import { CheckBox, FormHintComponent, Radio, Toggle, type ToggleProps } from '../forms';
import { LayoutBox } from '../layout';
import type { ValueOf } from '../theme';
import { type DropDownMenuFigure, DropDownMenuItemFigure } from './drop-down-menu-item';
import styles from './menus.module.css';

export const DropDownMenuInputItemType = { CheckBox: 'checkbox', Radio: 'radio', Toggle: 'toggle' } as const;
export type DropDownMenuInputItemType = ValueOf<typeof DropDownMenuInputItemType>;

export interface DropDownMenuInputItemProps extends ToggleProps {
  type: DropDownMenuInputItemType;
  label: string;
  /**
   * An empty string counts as no hint: no element is rendered and the control doesn't refer to
   * one.
   */
  hint?: string;
  figure?: DropDownMenuFigure;
  /** Gives the control a menu item's role. Only for a menu whose own role is "menu". */
  addRole?: boolean;
}

/** A menu row with a checkbox, a radio button or a switch. */
export function DropDownMenuInputItem({
  type,
  label,
  hint,
  figure,
  addRole,
  ...props
}: DropDownMenuInputItemProps) {
  // Called even when the caller gives an id, since hooks must run on each render.
  const generatedId = useId();
  const id = props.id ?? generatedId;
  const hintId = `${id}-hint`;
  // The computed values follow `props` and so replace the caller's. A caller's `aria-describedby`
  // is kept and joined with the hint's: `note` and the id `a` give `note a-hint`. When both are
  // absent, undefined leaves the attribute out.
  const control = {
    ...props,
    id,
    'aria-describedby': clsx(props['aria-describedby'], hint && hintId) || undefined,
    ...(addRole && { role: type === 'radio' ? 'menuitemradio' : 'menuitemcheckbox' }),
  };
  // For a toggle this picks `CheckBox` too, but that branch renders `Toggle` and doesn't use it.
  const Choice = type === 'radio' ? Radio : CheckBox;
  return (
    <LayoutBox padding={0.75}>
      <LayoutBox display="flex" alignItems="center" minHeight={32}>
        {type === 'toggle' ? (
          <>
            {figure && <DropDownMenuItemFigure {...figure} margin={{ right: 0.5 }} />}
            <LayoutBox
              as="label"
              htmlFor={id}
              className={clsx('vx-drop-down-menu-input-item__label', styles.label, styles.toggleLabel)}
              padding={{ left: figure ? 0.5 : 0, right: 2 }}
            >
              {label}
            </LayoutBox>
            <Toggle {...control} />
          </>
        ) : (
          <>
            <Choice flexGrow={1} minWidth={0} {...control} label={label} />
            {figure && <DropDownMenuItemFigure {...figure} margin={{ left: 1 }} />}
          </>
        )}
      </LayoutBox>
      {hint && (
        <LayoutBox className="vx-drop-down-menu-input-item__hint" padding={{ left: '2.6rem' }}>
          <FormHintComponent id={hintId} hint={hint} />
        </LayoutBox>
      )}
    </LayoutBox>
  );
}
