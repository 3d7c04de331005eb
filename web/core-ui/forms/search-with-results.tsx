import { clsx } from 'clsx';
import { type Key, type KeyboardEvent, type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { formatMessage } from '#web/platform';
import { Attached, BalloonWrapperComponent, type BalloonWrapperProps } from '../layers';
import { LayoutBox, splitLayoutProps } from '../layout';
import { LoadingSpinner } from '../motion';
import { SearchInput, type SearchInputProps } from './search-input';
import styles from './search-with-results.module.css';

export interface SearchWithResultsProps<Result>
  extends Omit<SearchInputProps, 'results' | 'onBlur' | 'onKeyDown' | 'ref'> {
  showBalloon: boolean;
  /** Called on Escape, when the input loses the focus, and after a choice. */
  onRequestClose: () => void;
  results: readonly Result[];
  loading?: boolean;
  getResultKey: (result: Result) => Key;
  renderResult: (result: Result) => ReactNode;
  onOptionClick: (result: Result) => void;
  onEscPress?: () => void;
  onInputBlur?: () => void;
  /** Whether the input keeps the focus, and a phone its keyboard, after a result was pressed. */
  keepInputFocusedOnContentPress?: boolean;
  balloonProps?: BalloonWrapperProps;
}

const OWNER = { _: 'SearchWithResults' };

const FULL_WIDTH = { width: '100%' };

const reveal = (element: HTMLElement | null) => element?.scrollIntoView?.({ block: 'nearest' });

/** A search input with its results in a balloon below. The focus stays in the input; arrow keys walk the results. */
export function SearchWithResults<Result>({
  showBalloon,
  onRequestClose,
  results,
  loading,
  getResultKey,
  renderResult,
  onOptionClick,
  onEscPress,
  onInputBlur,
  keepInputFocusedOnContentPress,
  balloonProps,
  ...props
}: SearchWithResultsProps<Result>) {
  const [layout, inputProps] = splitLayoutProps(props);
  const listId = useId();
  const input = useRef<HTMLInputElement>(null);
  const balloon = useRef<HTMLDivElement>(null);
  // By key, so that a new response can't put another result under the highlight.
  const [activeKey, setActiveKey] = useState<Key | null>(null);
  const open = showBalloon && !inputProps.disabled;
  const activeIndex = open ? results.findIndex((result) => getResultKey(result) === activeKey) : -1;

  // The balloon always hangs below the input, which on a phone is often at the bottom of the screen.
  const hasSettled = open && !loading;
  useEffect(() => {
    if (hasSettled) reveal(balloon.current);
  }, [hasSettled]);

  function close() {
    setActiveKey(null);
    onRequestClose();
  }

  function choose(result: Result) {
    close();
    onOptionClick(result);
  }

  function handleKeyDown(event: KeyboardEvent) {
    // An input method uses the same keys while it composes a word.
    if (event.nativeEvent.isComposing) return;
    if (event.key === 'Escape') onEscPress?.();
    if (!open) return;

    const active = results[activeIndex];
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') {
      const index =
        event.key === 'ArrowDown' ? (activeIndex + 1) % results.length : Math.max(activeIndex, 0) - 1;
      const next = results.at(index);
      if (next !== undefined) setActiveKey(getResultKey(next));
    } else if (event.key === 'Enter' && active !== undefined) choose(active);
    else if (event.key === 'Escape') close();
    else return;
    // The key is used up: it must not submit a form, clear the input or close a modal.
    event.preventDefault();
    event.stopPropagation();
  }

  return (
    <LayoutBox position="relative" {...layout}>
      <SearchInput
        {...inputProps}
        ref={input}
        role="combobox"
        aria-autocomplete="list"
        aria-expanded={open}
        aria-controls={open ? listId : undefined}
        aria-activedescendant={activeIndex < 0 ? undefined : `${listId}-${activeIndex}`}
        onKeyDown={handleKeyDown}
        onBlur={() => {
          close();
          onInputBlur?.();
        }}
      />
      {open && (
        <Attached style={FULL_WIDTH}>
          <BalloonWrapperComponent
            className={clsx('vx-balloon', styles.balloon)}
            fullWidth
            maxWidth="none"
            elevation={3}
            {...balloonProps}
            ref={balloon}
            // A blur would close the balloon before the click arrives.
            onMouseDown={(event) => event.preventDefault()}
          >
            <div
              id={listId}
              role="listbox"
              aria-label={formatMessage('Search results', OWNER)}
              aria-busy={loading}
            >
              {results.map((result, index) => (
                <LayoutBox
                  key={getResultKey(result)}
                  ref={index === activeIndex ? reveal : undefined}
                  id={`${listId}-${index}`}
                  role="option"
                  aria-selected={index === activeIndex}
                  className={clsx(styles.option, index === activeIndex && styles.active)}
                  onClick={() => {
                    if (!keepInputFocusedOnContentPress) input.current?.blur();
                    choose(result);
                  }}
                >
                  {renderResult(result)}
                </LayoutBox>
              ))}
            </div>
            {(loading || results.length === 0) && (
              <LayoutBox role="status" padding={1.5} textAlign="center" color="alt-2" fontSize="font-size-5">
                {loading ? <LoadingSpinner /> : formatMessage('No results', OWNER)}
              </LayoutBox>
            )}
          </BalloonWrapperComponent>
        </Attached>
      )}
    </LayoutBox>
  );
}
