import { CoreText, type CoreTextProps } from './core-text';
import { StatusMessage } from './status-message';

/** A status message of one text. See `StatusMessage`. */
export const StatusText = (props: CoreTextProps & { children: string }) => (
  <StatusMessage message={props.children}>
    <CoreText {...props} />
  </StatusMessage>
);
