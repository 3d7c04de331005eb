import type { ViewProps } from 'react-native';

/** Props that report touches on a list as drags. Empty here: a phone's list reports drags itself. */
export const touchMoveProps = (_onMoveBegin: () => void, _onMoveEnd: () => void): ViewProps => ({});
