import { useMergeRefs } from '@floating-ui/react';
import { clsx } from 'clsx';
import type { Ref } from 'react';
import { TruncatedText, useTruncateWithTooltip } from '../layers';
import { InteractiveBase, type InteractiveBaseProps } from '../layout';
import { overlayAware } from '../theme';
import styles from './labels.module.css';

export interface UserGeneratedTagProps extends Omit<InteractiveBaseProps, 'className' | 'children'> {
  label: string;
  /** How long the pointer must rest before the tooltip opens, in milliseconds. */
  tooltipDelay?: number;
}

/** A tag with a text that a user wrote. A label that is cut off shows whole in a tooltip. */
export const UserGeneratedTag = overlayAware(function UserGeneratedTag({
  label,
  tooltipDelay,
  ref,
  ...rest
}: UserGeneratedTagProps) {
  const { anchorProps, textProps, tooltip, showTooltipIfOverflowing, clearTooltip } = useTruncateWithTooltip({
    label,
    id: rest.id,
    tooltipDelay,
  });
  return (
    <>
      <InteractiveBase
        {...rest}
        ref={useMergeRefs([ref as Ref<HTMLElement>, anchorProps.ref])}
        className={clsx('vx-tag', styles.tag)}
        onFocus={(event) => {
          showTooltipIfOverflowing(0);
          rest.onFocus?.(event);
        }}
        onMouseEnter={(event) => {
          showTooltipIfOverflowing();
          rest.onMouseEnter?.(event);
        }}
        onBlur={(event) => {
          clearTooltip();
          rest.onBlur?.(event);
        }}
        onMouseLeave={(event) => {
          clearTooltip();
          rest.onMouseLeave?.(event);
        }}
      >
        <span className={styles.tagContent}>
          <TruncatedText {...textProps} />
        </span>
      </InteractiveBase>
      {tooltip}
    </>
  );
});
