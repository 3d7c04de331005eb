/*
 * Checks that a failed rules query is followed by another: the first answer is an error and the
 * second holds a rule, so the gate turns pending within five seconds of fake time only if the
 * second was fetched.
 */
import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { useChatRulesGate } from './chat-rules';

it('useChatRulesGate asks for the rules until it has them', async () => {
  vi.useFakeTimers();
  const answers: object[] = [
    { errors: [{ message: 'busy' }] },
    { channel: { id: '9', profileImageURL: '', chatSettings: { rules: ['Be kind'] } } },
  ];
  const { result } = renderHookWithProviders(
    () => useChatRulesGate({ channelLogin: 'orla', viewerID: '7', enabled: true }),
    { graphql: { Chat_ChatRules: () => answers.shift() as never } },
  );
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(result.current.isPending).toBe(true);
});
