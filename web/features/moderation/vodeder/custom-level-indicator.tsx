/*
 * Shows a label for a customised level beside a button that asks the parent to restore the
 * default; it keeps no state itself.
 */
import { Button } from '#web/core-ui/buttons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';

const OWNER = { _: 'CustomLevelIndicator' };

interface CustomLevelIndicatorProps {
  /**
   * Called without the click event.
   */
  onRevertToDefault(): void;
  customLabel?: string;
  revertButtonText?: string;
}

/**
 * The default texts apply only to props that are undefined, so an empty string is shown as it is.
 */
export function CustomLevelIndicator({
  onRevertToDefault,
  customLabel = formatMessage('Custom', OWNER),
  revertButtonText = formatMessage('Set to default', OWNER),
}: CustomLevelIndicatorProps) {
  return (
    <LayoutBox display="flex" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap={1}>
      <TextElement fontWeight="semibold">{customLabel}</TextElement>
      <Button size="small" variant="secondary" onClick={() => onRevertToDefault()}>
        {revertButtonText}
      </Button>
    </LayoutBox>
  );
}
