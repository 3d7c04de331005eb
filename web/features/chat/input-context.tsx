import { type ReactNode, useState } from 'react';
import { noop } from '#app/platform';
import { createNamedContext } from '#web/platform';

export interface ChatTextField {
  getValue(): string;
  setValue(value: string): void;
}

type Focusable = Pick<HTMLElement, 'focus'>;
type ChatInputElement = Pick<HTMLElement, 'focus' | 'blur'>;

export interface ChatInputValue {
  setAutocompleteInputRef(field: ChatTextField | null): void;
  setChatInputRef(input: ChatInputElement | null): void;
  setSharedChatModPromptRef(input: Focusable | null): void;
  setPrivateCalloutRef(input: Focusable | null): void;
  /** With `separate`, the default, a space stands between the present text and the added one. */
  appendToChatInput(text: string, focusAfterwards?: boolean, separate?: boolean): void;
  /** Focuses the moderator prompt, else a callout's field, else the chat input. */
  focusInput(): void;
  blurInput(): void;
}

export const { Context: ChatInputValueContext, withContext: withChatInputValue } =
  createNamedContext<ChatInputValue>('ChatInputValueContext', {
    setAutocompleteInputRef: noop,
    setChatInputRef: noop,
    setSharedChatModPromptRef: noop,
    setPrivateCalloutRef: noop,
    appendToChatInput: noop,
    focusInput: noop,
    blurInput: noop,
  });

const joinText = (current: string, added: string, separate: boolean) =>
  separate && /\S$/.test(current) && /^\S/.test(added) ? `${current} ${added}` : current + added;

function createChatInputValue(): ChatInputValue {
  let textField: ChatTextField | null = null;
  let chatInput: ChatInputElement | null = null;
  let modPrompt: Focusable | null = null;
  let calloutField: Focusable | null = null;
  const focusInput = () => (modPrompt ?? calloutField ?? chatInput)?.focus();
  return {
    setAutocompleteInputRef(field) {
      textField = field;
    },
    setChatInputRef(input) {
      chatInput = input;
    },
    setSharedChatModPromptRef(input) {
      modPrompt = input;
    },
    setPrivateCalloutRef(input) {
      calloutField = input;
    },
    appendToChatInput(text, focusAfterwards = false, separate = true) {
      if (!textField) return;
      textField.setValue(joinText(textField.getValue(), text, separate));
      if (focusAfterwards) focusInput();
    },
    focusInput,
    blurInput: () => chatInput?.blur(),
  };
}

/** Lets any part of the chat reach its text fields. The value never changes, so no reader re-renders. */
export function ChatInputValueProvider({ children }: { children: ReactNode }) {
  const [value] = useState(createChatInputValue);
  return <ChatInputValueContext value={value}>{children}</ChatInputValueContext>;
}
