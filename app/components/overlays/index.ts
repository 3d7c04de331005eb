export { OverlayProvider, useOverlayPortal } from './overlay-portal';
export { type SnackbarSpec, useSnackbar } from './snackbar-context';
export { ModalSnackbarHost, SnackbarHost } from './snackbar-host';
export { SnackbarProvider } from './snackbar-provider';
