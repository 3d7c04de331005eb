import { useStore } from 'zustand';
import { InSheetOverlaySlot } from '#app/components';
import { useChannel } from '#app/theatre-session';
import type { ExtensionCoordinator } from '../bridge';
import type { ExtensionInstallation } from '../installed';
import { CorvaleExtensionsPrompts, ExtensionIdentityPrompt } from './prompts';
import { useFollowByLogin, useSetIdentityLink } from './requests';

export interface PromptHostProps {
  coordinator: ExtensionCoordinator;
  installation: ExtensionInstallation;
  /** The viewer's current Zibs. Without it, prompts show the balance that came with the request. */
  zibsBalance?: number;
  onBuyZibs?: () => void;
  onRequireLogin(): void;
}

const TEST_ID = 'extensions-prompts';

/** Shows the oldest prompt of the active extension over the sheet, and answers it. */
export function PromptHost({ coordinator, installation, onRequireLogin, ...zibs }: PromptHostProps) {
  const { isLoggedIn } = useChannel().viewer;
  const follow = useFollowByLogin();
  const setIdentityLink = useSetIdentityLink();
  const prompt = useStore(coordinator.store, (state) => state.prompts[0]);
  if (!prompt) return null;

  const zibsRequest =
    prompt.kind === 'zibs'
      ? {
          ...prompt.request,
          // Not the name in the page's request: a page could pretend to be Vexora, or another extension.
          extensionName: installation.extension.name,
          zibsBalance: zibs.zibsBalance ?? prompt.request.zibsBalance,
        }
      : undefined;

  function cancel(): void {
    if (prompt?.kind === 'zibs') coordinator.answerZibsRequest(false);
    else if (prompt?.kind === 'follow') void coordinator.answerFollowRequest(false);
    else void coordinator.answerIdentityRequest(null);
  }

  function confirm(): void {
    if (!isLoggedIn) {
      cancel();
      onRequireLogin();
    } else if (prompt?.kind === 'zibs') coordinator.answerZibsRequest(true, zibsRequest?.zibsBalance);
    else if (prompt?.kind === 'follow') void coordinator.answerFollowRequest(follow(prompt.channel));
    else void coordinator.answerIdentityRequest(setIdentityLink(installation.id, true));
  }

  function buyZibs(): void {
    cancel();
    zibs.onBuyZibs?.();
  }

  return (
    <InSheetOverlaySlot id={TEST_ID} onDismiss={cancel}>
      {prompt.kind === 'identity' ? (
        <ExtensionIdentityPrompt
          extensionName={installation.extension.name}
          onConfirm={confirm}
          onCancel={cancel}
          testID={`${TEST_ID}-identity`}
        />
      ) : (
        <CorvaleExtensionsPrompts
          zibsRequest={zibsRequest}
          onZibsConfirm={confirm}
          onZibsCancel={cancel}
          onBuyZibs={zibs.onBuyZibs && buyZibs}
          followRequest={prompt.kind === 'follow' ? prompt : undefined}
          onFollowConfirm={confirm}
          onFollowCancel={cancel}
          testID={TEST_ID}
        />
      )}
    </InSheetOverlaySlot>
  );
}
