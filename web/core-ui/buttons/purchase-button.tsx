/*
 * Lays out a label and a price side by side in one `CoreButton`, so that a press on either is a
 * press on the same button. The label block takes the full width, with its text centred, and the
 * price follows it.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import type { IconSource } from '../icons';
import type { DataAttributes } from '../theme';
import { ButtonLabelLayout } from './button-layout';
import { CoreButton, type CoreButtonProps } from './core-button';
import styles from './variants.module.css';

export interface PurchaseButtonProps extends CoreButtonProps {
  icon?: IconSource;
  price: ReactNode;
  /** Attributes of the price block. */
  priceTestSelectors?: DataAttributes;
}

/** A primary button with a price block at its end. */
export function PurchaseButton({ icon, price, priceTestSelectors, children, ...rest }: PurchaseButtonProps) {
  // Read from `rest` without being removed, so `CoreButton` still gets both. A disabled button
  // leaves out the painted price class.
  const { size, disabled } = rest;
  return (
    <CoreButton {...rest} variant="primary" className="vx-purchase-button">
      <ButtonLabelLayout icon={icon} size={size} fullWidth labelAlign="center">
        {children}
      </ButtonLabelLayout>
      <span
        data-a-target="button-num-block"
        {...priceTestSelectors}
        className={clsx(
          styles.price,
          size === 'small' && styles.smallPrice,
          !disabled && styles.paintedPrice,
        )}
      >
        {price}
      </span>
    </CoreButton>
  );
}
