export { type ActionFragment, ActionText, actionFragmentOf } from './action-text';
export { ModLogsDateSeparator } from './date-separator';
export { type DateItem, withDateItems } from './days';
export { LogList, rowStyles } from './log-list';
export { appendPage, dedupeEdgesById, edgesOf, isConnection, nextCursorOf, useLoadMore } from './paging';
export { LoadingPlaceholder, TextPlaceholder } from './placeholder';
