/*
 * Wraps `Input` as a search field with a hidden label, so that it has a name even without a group.
 */
import { use, useId } from 'react';
import { formatMessage } from '#web/platform';
import { SourceIconNavSearch } from '../icons';
import { HiddenText, LayoutBox, splitLayoutProps } from '../layout';
import { FormGroupContext } from './form-group-context';
import { Input, type InputProps } from './input';

export type SearchInputProps = Omit<InputProps, 'type' | 'icon' | 'iconRight'>;

export function SearchInput({ id: givenId, autoComplete = 'off', ...props }: SearchInputProps) {
  const [layout, rest] = splitLayoutProps(props);
  const generatedId = useId();
  // The same order as in `useFieldAttributes`, which sets the input's final id. Otherwise the
  // hidden label would point to an id that the input doesn't have.
  const id = use(FormGroupContext).id ?? givenId ?? generatedId;
  return (
    <LayoutBox className="vx-search-input" position="relative" {...layout}>
      <HiddenText as="label" htmlFor={id}>
        {formatMessage('Search', { _: 'SearchInput' })}
      </HiddenText>
      <Input {...rest} id={id} type="search" icon={SourceIconNavSearch} autoComplete={autoComplete} />
    </LayoutBox>
  );
}
