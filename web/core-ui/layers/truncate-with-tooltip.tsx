import { type ReactNode, type Ref, useRef } from 'react';
import { TooltipWrapper } from './tooltip';
import styles from './tooltip.module.css';
import { TooltipLayer } from './tooltip-layer';
import { useTooltipState } from './use-tooltip-state';

/** One line of text that ends in an ellipsis where it doesn't fit. */
export function TruncatedText(props: { ref?: Ref<HTMLSpanElement>; children?: ReactNode }) {
  return <span {...props} className={styles.truncated} />;
}

interface TruncateSettings {
  label: ReactNode;
  /** The anchor's id. */
  id?: string;
  tooltipDelay?: number;
}

/**
 * Shows a cut-off label whole in a tooltip. Give `textProps` to a `TruncatedText`, and render `tooltip` outside the
 * anchor, or its events would bubble to the anchor's handlers.
 */
export function useTruncateWithTooltip({ label, id, tooltipDelay }: TruncateSettings) {
  const text = useRef<HTMLSpanElement>(null);
  const state = useTooltipState({ id: id && `${id}-tooltip`, enterDelay: tooltipDelay });
  return {
    anchorProps: { ref: state.setAnchorRef },
    textProps: { ref: text, children: label },
    tooltip: (
      <TooltipLayer {...state.tooltipProps}>
        <TooltipWrapper>{label}</TooltipWrapper>
      </TooltipLayer>
    ),
    showTooltipIfOverflowing(delay = state.enterDelay) {
      if (text.current && text.current.scrollWidth > text.current.clientWidth) state.schedule(true, delay);
    },
    clearTooltip: () => state.schedule(false),
  };
}
