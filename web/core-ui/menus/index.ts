export { DropDownMenu, DropDownMenuSeparatorComponent, DropDownMenuWrapper } from './drop-down-menu';
export { DropDownMenuInputItem, DropDownMenuInputItemType } from './drop-down-menu-input-item';
export { DropDownMenuItem, type DropDownMenuItemProps } from './drop-down-menu-item';
