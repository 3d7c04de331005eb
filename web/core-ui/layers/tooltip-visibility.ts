import { createStore } from 'zustand/vanilla';

/** Whether a tooltip is open. One flag for the page, so the tooltip that wrote last decides. */
export const tooltipVisibility = createStore(() => ({ isTooltipVisible: false }));

export const setIsTooltipVisible = (isTooltipVisible: boolean) =>
  tooltipVisibility.setState({ isTooltipVisible });
