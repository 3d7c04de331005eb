import { View, type ViewProps } from 'react-native';
import { defineHostView, hasHostView } from '#app/host';

const COMPONENT_NAME = 'VexoraNestedHorizontalScrollGuard';

/** Keeps the swipes of the row in it from the pager around it. */
const NativeGuard =
  defineHostView<Required<Pick<NestedHorizontalScrollGuardProps, 'forwardEdgeSwipes'>>>(COMPONENT_NAME);

export const isNestedHorizontalScrollGuardAvailable = (): boolean => hasHostView(COMPONENT_NAME);

export interface NestedHorizontalScrollGuardProps extends ViewProps {
  /** Whether swipes that begin at the row's edges go to the parent. */
  forwardEdgeSwipes?: boolean;
}

/** Wraps a horizontally scrolling row, so that the surrounding pager doesn't take its swipes. */
export const NestedHorizontalScrollGuard = ({
  forwardEdgeSwipes = false,
  ...props
}: NestedHorizontalScrollGuardProps) =>
  isNestedHorizontalScrollGuardAvailable() ? (
    <NativeGuard {...props} forwardEdgeSwipes={forwardEdgeSwipes} />
  ) : (
    <View {...props} />
  );
