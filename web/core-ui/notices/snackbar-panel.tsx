import { clsx } from 'clsx';
import { createContext, type ReactNode, use, useId, useMemo } from 'react';
import { Button, type CloseButtonProps, CoreDismissible, UtilityButton } from '../buttons';
import { LayoutBox, TextElement } from '../layout';
import { colorToken, type DataAttributes, token, useNarrowLayout, type ValueOf } from '../theme';
import styles from './notices.module.css';
import type { ActionButtonProps } from './notification-actions';
import { NotificationFigure } from './notification-figure';
import { NOTIFICATION_LOOKS } from './notification-looks';
import { ProgressBarComponent } from './progress-bar';

export const SnackbarType = { info: 'info', success: 'success', warning: 'warning', error: 'error' } as const;
export type SnackbarType = ValueOf<typeof SnackbarType>;

export const SnackbarContext = createContext<{ type: SnackbarType; compact: boolean; messageId?: string }>({
  type: 'info',
  compact: false,
});

export interface SnackbarPanelProps {
  type: SnackbarType;
  message: ReactNode;
  actions?: ReactNode;
  closeButton?: CloseButtonProps;
  showProgressBar?: boolean;
  /** How long the bar runs, in milliseconds. */
  timeoutDuration: number;
  /** Whether the bar is held full. It starts over afterwards, as the snackbar's timer does. */
  paused?: boolean;
}

export function SnackbarPanel({
  type,
  message,
  actions,
  closeButton,
  showProgressBar,
  timeoutDuration,
  paused,
}: SnackbarPanelProps) {
  const compact = useNarrowLayout();
  const messageId = useId();
  const context = useMemo(() => ({ type, compact, messageId }), [type, compact, messageId]);
  return (
    <SnackbarContext value={context}>
      <LayoutBox
        className={clsx('vx-snackbar', styles.snackbar)}
        role="group"
        aria-labelledby={messageId}
        background="float"
        color="base"
        elevation={4}
      >
        <LayoutBox
          display="flex"
          alignItems="center"
          gap={1}
          padding={{ y: 1, left: 1.5, right: closeButton || actions ? 1 : 2 }}
        >
          <NotificationFigure type={type} size={20} />
          {/* The action moves below the message where it would leave the message too little room. */}
          <LayoutBox
            display="flex"
            flexWrap="wrap"
            flexGrow={1}
            alignItems="center"
            justifyContent="flex-end"
            minWidth={0}
            gap={`0 ${token('space-0150')}`}
          >
            <LayoutBox flexGrow={1} flexBasis={actions ? '8em' : 'auto'} minWidth={0} padding={{ y: 0.25 }}>
              {message}
            </LayoutBox>
            {actions}
          </LayoutBox>
          {closeButton && <CoreDismissible {...closeButton} size="small" variant="secondary" />}
        </LayoutBox>
        {showProgressBar && (
          // Hidden from screen readers: in a live region each step would be read out.
          <div aria-hidden style={{ color: colorToken(NOTIFICATION_LOOKS[type].borderColor) }}>
            <ProgressBarComponent
              size="xs"
              borderRadius="none"
              inherit
              animationDirection={paused ? undefined : 'down'}
              animationDuration={timeoutDuration / 1000}
            />
          </div>
        )}
      </LayoutBox>
    </SnackbarContext>
  );
}

export function SnackbarMessage({ title, ...data }: { title?: ReactNode } & DataAttributes) {
  const { messageId } = use(SnackbarContext);
  return (
    <LayoutBox {...data} display="flex" flexDirection="column" justifyContent="center" fullWidth>
      {title && (
        <LayoutBox
          id={messageId}
          className="vx-snackbar-message"
          display="flex"
          alignItems="center"
          minHeight="2.8rem"
        >
          {typeof title === 'string' ? (
            <TextElement
              flexGrow={1}
              minWidth={0}
              fontSize="font-size-4"
              fontWeight="semibold"
              lineHeight="heading"
            >
              {title}
            </TextElement>
          ) : (
            title
          )}
        </LayoutBox>
      )}
    </LayoutBox>
  );
}

export interface SnackbarActionsProps {
  /** The snackbar's type by default. */
  type?: SnackbarType;
  primaryButton: ActionButtonProps;
}

export function SnackbarActions({ type: ownType, primaryButton }: SnackbarActionsProps) {
  const { type, compact } = use(SnackbarContext);
  const size = compact ? 'small' : 'default';
  return (
    <LayoutBox display="flex" flexDirection="row-reverse" margin={compact ? { top: 0.25 } : undefined}>
      {ownType === 'info' || type === 'info' ? (
        <Button variant="text" size={size} {...primaryButton} />
      ) : (
        <UtilityButton
          variant={NOTIFICATION_LOOKS[ownType ?? type].buttonVariant}
          size={size}
          {...primaryButton}
        />
      )}
    </LayoutBox>
  );
}
