import { Button, type ButtonProps } from '#web/core-ui/buttons';
import { usePendingAction } from '#web/platform';

interface ActionButtonProps extends Omit<ButtonProps, 'state' | 'onClick'> {
  onClick(): Promise<void>;
}

/** A button that shows a spinner until its action has ended. */
export function ActionButton({ onClick, ...button }: ActionButtonProps) {
  const [run, isPending] = usePendingAction();
  return <Button {...button} state={isPending ? 'loading' : 'default'} onClick={() => run(onClick)} />;
}
