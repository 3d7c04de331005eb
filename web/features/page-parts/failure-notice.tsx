import { FormHintComponent } from '#web/core-ui/forms';

export function FailureNotice({ text }: { text: string }) {
  return <FormHintComponent hint={text} status="error" />;
}
