import { type ReactNode, useId } from 'react';
import { LayoutBox, type LayoutBoxProps, TextElement } from '../layout';
import { token } from '../theme';
import { CheckBox, Radio, Toggle, type ToggleProps } from './choice-controls';

export interface LabeledControlRowProps extends ToggleProps {
  type: 'checkbox' | 'radio' | 'toggle';
  /** A second line under the label. */
  hint?: ReactNode;
  children?: ReactNode;
}

/** Centres a box in a column as wide as a toggle, so that rows of all three types line up. */
const BOX_MARGIN = { left: `calc((3.5rem - ${token('checkbox-size')}) / 2)` };

/** A checkbox, radio button or toggle with its label and hint in one row. */
export function LabeledControlRow({ type, hint, id: givenId, children, ...rest }: LabeledControlRowProps) {
  const generatedId = useId();
  const id = givenId ?? generatedId;
  const Choice = type === 'radio' ? Radio : CheckBox;

  // The padding is the label's, so that the whole height of the row can be pressed.
  const labelBlock = (props: LayoutBoxProps) => (
    <LayoutBox as="span" id={`${id}-label`} display="block" minWidth={0} padding={{ y: 1.25 }} {...props}>
      <TextElement as="span" display="block" fontSize="font-size-6" fontWeight="semibold">
        {children}
      </TextElement>
      {hint && (
        <TextElement as="span" display="block" fontSize="font-size-7" color="alt-2">
          {hint}
        </TextElement>
      )}
    </LayoutBox>
  );

  return (
    <LayoutBox display="flex" alignItems="center" minHeight="4rem">
      {type === 'toggle' ? (
        <>
          <Toggle id={id} {...rest} />
          {labelBlock({
            as: 'label',
            htmlFor: id,
            flexGrow: 1,
            margin: { left: 1 },
            style: rest.disabled ? { opacity: 0.5 } : { cursor: 'pointer' },
          })}
        </>
      ) : (
        <Choice
          id={id}
          flexGrow={1}
          margin={BOX_MARGIN}
          {...rest}
          label={labelBlock({ margin: BOX_MARGIN })}
        />
      )}
    </LayoutBox>
  );
}
