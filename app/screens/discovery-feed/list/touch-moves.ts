import type { ViewProps } from 'react-native';

/** Props for the view around a list, where the list itself reports no drags. A phone's list does. */
export const touchMoveProps = (_onMoveBegin: () => void, _onMoveEnd: () => void): ViewProps => ({});
