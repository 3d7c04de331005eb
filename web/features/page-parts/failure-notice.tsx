import { FormHintComponent } from '#web/core-ui/forms';

/** A request that failed, shown beside the button that sends it again. */
export function FailureNotice({ text }: { text: string }) {
  return (
    <div role="alert">
      <FormHintComponent hint={text} status="error" />
    </div>
  );
}
