/*
 * Renders an icon-only button inside a tooltip, with one required label that can serve both.
 */
import { CoreIconButton, type CoreIconButtonProps } from '#web/core-ui/buttons';
import { type IconSource, SourceIconNotificationInfo } from '#web/core-ui/icons';
import { Tooltip, type TooltipProps } from '#web/core-ui/layers';
import { type Color, LayoutInjector } from '#web/core-ui/layout';

/**
 * The omitted props are handled here: `aria-label` comes from `label`, `icon` becomes optional,
 * and `color` goes to the wrapper instead of the button.
 */
interface InfoTooltipButtonProps extends Omit<CoreIconButtonProps, 'icon' | 'aria-label' | 'color'> {
  /** The button's label for screen readers, and the tooltip's text unless `tooltipLabel` is given. */
  label: string;
  /**
   * An empty string counts as not given.
   */
  tooltipLabel?: string;
  /**
   * Spread after the tooltip's label, which the type therefore leaves out.
   */
  tooltipProps?: Omit<TooltipProps, 'label'>;
  color?: Color;
  icon?: IconSource;
}

export function InfoTooltipButton({
  label,
  tooltipLabel,
  tooltipProps,
  color,
  icon = SourceIconNotificationInfo,
  ...rest
}: InfoTooltipButtonProps) {
  return (
    <Tooltip label={tooltipLabel || label} {...tooltipProps}>
      <LayoutInjector color={color} className="info-tooltip-button">
        <CoreIconButton {...rest} aria-label={label} icon={icon} />
      </LayoutInjector>
    </Tooltip>
  );
}
