import type { ReactNode, Ref } from 'react';
import { View, type ViewProps } from 'react-native';
import { defineHostView } from '#app/host';

export const NATIVE_SHEET = 'VexoraBottomSheet';

/** The phone's own sheet. It is on the screen from `present` to `onDidDismiss`. */
export interface NativeSheetProps {
  /** Changing the key creates a new sheet. */
  sheetKey: string;
  /** The sheet's resting heights, as fractions of the window's. */
  detents: readonly number[];
  initialDetentIndex: number;
  insetAdjustment: 'never';
  maxContentHeight: number;
  maxContentWidth: number;
  cornerRadius: number;
  border: { width: number; color: string };
  grabber: boolean;
  grabberOptions: { color: string };
  draggable: boolean;
  dimmed: boolean;
  /** React Native's own property of every view, which arrives as a number. */
  backgroundColor: string;
  interfaceStyle: 'dark' | 'light';
  scrollable: boolean;
  scrollableOptions: { bottomInset: number };
  header: ReactNode;
  footer?: ReactNode;
  accessibilityOptions: { label: string };
  testID?: string;
  /** Called when the sheet can't be presented. The app then shows its own. */
  onPresentRefused: () => void;
  /** Where the content begins in the window, in points. */
  onPositionChange: (event: { x: number; y: number }) => void;
  /**
   * Called when the viewer has closed the sheet, and it begins to leave. Not when they only begin to drag it, and may let go again:
   * from here on, it takes no taps.
   */
  onWillDismiss: () => void;
  /** Called when the sheet has left the screen, also after `dismiss`. The app doesn't present it again before that. */
  onDidDismiss: () => void;
  children?: ReactNode;
}

export type NativeSheetCommands = {
  present(detentIndex: number): void;
  dismiss(): void;
};

type Slots = 'header' | 'footer';

/**
 * The system's sheet. Its children with the `nativeID` "header" and "footer" stay in place; the others scroll. Keep it above the
 * keyboard: the app doesn't move its text fields. Without this view the app has a sheet of its own.
 */
const HostSheet = defineHostView<Omit<NativeSheetProps, Slots>, NativeSheetCommands>(NATIVE_SHEET, [
  'present',
  'dismiss',
]);

/** The host finds a slot by its `nativeID`, so the view must not be flattened away. */
const slot = (name: Slots, content: ReactNode) =>
  content ? (
    <View nativeID={name} collapsable={false}>
      {content}
    </View>
  ) : null;

/** The host's sheet. A native view can't take elements in props, so header and footer go in as children. */
export const NativeSheetView = ({
  header,
  footer,
  children,
  ...props
}: NativeSheetProps & Pick<ViewProps, 'style' | 'onLayout'> & { ref: Ref<NativeSheetCommands> }) => (
  <HostSheet {...props}>
    {slot('header', header)}
    {children}
    {slot('footer', footer)}
  </HostSheet>
);
