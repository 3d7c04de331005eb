import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { createNamedContext, getDeviceOS, pageSettings } from '#web/platform';
import settings from '../../../../settings.json';
import { appendScript, useScript } from './scripts';

const SCRIPT_ID = 'recurly-script';
const LOAD_TIMEOUT_MS = 30_000;

declare global {
  interface Window {
    /** Set by the card-payment provider's script. */
    recurly?: object;
  }
}

interface RecurlyContextValue {
  recurlyInstance?: object;
  /** Whether the script failed or timed out. A late load clears this. */
  recurlyLoadFailed: boolean;
  isApplePaySDKLoaded: boolean;
}

export const { Context: RecurlyContext, withContext: withRecurlyContext } =
  createNamedContext<RecurlyContextValue>('RecurlyContext', {
    recurlyLoadFailed: false,
    isApplePaySDKLoaded: false,
  });

/** Keep the handlers stable: a new one loads the script again. */
interface RecurlyProviderProps {
  children?: ReactNode;
  handleProviderMounted?(): void;
  handleScriptError?(): void;
  handleScriptSuccess?(): void;
}

const walletScriptUrl = () =>
  getDeviceOS() === 'ANDROID' ? '' : pageSettings.get('apple_pay_sdk_url', settings.scripts.wallet);

/** Loads the scripts for card and wallet payments, and tells the checkout below how that went. */
export function RecurlyProvider({
  children,
  handleProviderMounted,
  handleScriptError,
  handleScriptSuccess,
}: RecurlyProviderProps) {
  const [recurlyInstance, setRecurlyInstance] = useState<object>();
  const [recurlyLoadFailed, setRecurlyLoadFailed] = useState(false);
  const [walletSrc] = useState(walletScriptUrl);
  const isApplePaySDKLoaded = useScript(walletSrc) === 'loaded';

  useEffect(() => {
    function onError(): void {
      setRecurlyLoadFailed(true);
      handleScriptError?.();
    }
    const timeout = setTimeout(onError, LOAD_TIMEOUT_MS);
    handleProviderMounted?.();
    document.getElementById(SCRIPT_ID)?.remove();
    const removeScript = appendScript({
      id: SCRIPT_ID,
      src: pageSettings.get('recurly_script_url', settings.scripts.cardPayments),
      onError,
      onLoad() {
        clearTimeout(timeout);
        // Through an updater, in case the provider's object is a function.
        setRecurlyInstance(() => window.recurly);
        setRecurlyLoadFailed(false);
        handleScriptSuccess?.();
      },
    });
    return () => {
      clearTimeout(timeout);
      removeScript();
    };
  }, [handleProviderMounted, handleScriptError, handleScriptSuccess]);

  const value = useMemo(
    () => ({ recurlyInstance, recurlyLoadFailed, isApplePaySDKLoaded }),
    [recurlyInstance, recurlyLoadFailed, isApplePaySDKLoaded],
  );
  return <RecurlyContext value={value}>{children}</RecurlyContext>;
}
