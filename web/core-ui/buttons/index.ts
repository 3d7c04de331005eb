export { Button, type ButtonProps, ButtonSize, ButtonState, ButtonType } from './button';
export { ButtonIcon, ButtonLabelLayout } from './button-layout';
export {
  CoreButton,
  type CoreButtonProps,
  CoreButtonRounding,
  CoreButtonSize,
  CoreButtonVariant,
} from './core-button';
export {
  type CloseButtonProps,
  CoreDismissible,
  CoreIconButton,
  type CoreIconButtonProps,
  CoreIconButtonSize,
  CoreIconButtonVariant,
} from './core-icon-button';
export { CoreLink, type CoreLinkProps, CoreLinkVariant } from './core-link';
export { LoadingButton, LoadingButtonStatus } from './loading-button';
export { PurchaseButton } from './purchase-button';
export { SaveButton, SaveButtonStatus } from './save-button';
export { SelectButton } from './select-button';
export { SplitButtonComponent, type SplitButtonProps } from './split-button';
export { StatusAlertButton } from './status-alert-button';
export { UtilityButton, type UtilityButtonProps, UtilityButtonVariant } from './utility-button';
