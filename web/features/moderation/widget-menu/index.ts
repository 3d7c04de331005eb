export { EditWidgetsMenuRow } from './edit-widgets-menu-row';
export { SortableWidgetColumn } from './sortable-widget-column';
export { SortableWidgetRow, WidgetDragHandle } from './sortable-widget-row';
