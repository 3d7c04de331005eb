/*
 * Joins two separate buttons in one layout box, each with its own handler, so a press on the arrow
 * does not run the main action. Variant and size are shared, while other props go either to the
 * box, to the main half or, through `dropdown`, to the arrow half.
 */
import { formatMessage } from '#web/platform';
import { ICONS_BY_TYPE, type IconSource, type IconType } from '../icons';
import { LayoutBox, splitLayoutProps, type WithLayoutProps } from '../layout';
import { overlayAware } from '../theme';
import { ButtonIconLayout, ButtonLabelLayout } from './button-layout';
import { CoreButton, type CoreButtonProps, type CoreButtonVariant } from './core-button';
import styles from './variants.module.css';

/**
 * Leaves out what the split button sets itself, and frees the name `type` for the variant and the
 * arrow.
 */
type HalfProps = Omit<CoreButtonProps, 'type' | 'variant' | 'rounding' | 'ref'>;

export interface SplitButtonProps extends WithLayoutProps<HalfProps> {
  /** The variant of both halves. */
  type?: CoreButtonVariant;
  icon?: IconSource;
  /** The props of the arrow half; its `type` names the arrow. */
  dropdown?: HalfProps & { type?: IconType };
}

/** A main action joined to a drop-down arrow. */
export const SplitButtonComponent = overlayAware(function SplitButtonComponent({
  type = 'primary',
  icon,
  size,
  fullWidth,
  dropdown: { type: arrow = 'ArrowDown', ...arrowProps } = {},
  children,
  ...props
}: SplitButtonProps) {
  // With `margin="3px"` and an `onClick`, the margin goes to the box around both halves and the
  // handler to the main half.
  const [layout, mainProps] = splitLayoutProps(props);
  // The arrow half is drawn even without `dropdown`, with a down arrow. Its label stands before
  // the spread so that a caller can replace it.
  return (
    <LayoutBox
      className="vx-split-button"
      display={fullWidth ? 'flex' : 'inline-flex'}
      fullWidth={fullWidth}
      alignItems="center"
      {...layout}
    >
      <CoreButton {...mainProps} variant={type} size={size} fullWidth={fullWidth} rounding="left">
        <ButtonLabelLayout icon={icon} size={size}>
          {children}
        </ButtonLabelLayout>
      </CoreButton>
      <div className={styles.arrowHalf}>
        <CoreButton
          aria-label={formatMessage('More options', { _: 'SplitButtonComponent' })}
          {...arrowProps}
          variant={type}
          size={size}
          rounding="right"
        >
          <ButtonIconLayout icon={ICONS_BY_TYPE[arrow]} size={size} />
        </CoreButton>
      </div>
    </LayoutBox>
  );
});
