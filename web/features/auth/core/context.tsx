import { type ComponentType, type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { type createListeners, noop } from '#app/platform';
import type { ValueOf } from '#web/core-ui/theme';
import {
  createNamedContext,
  displayNameOf,
  type SocialAuthError,
  type SocialAuthSuccess,
} from '#web/platform';

export const AuthFlow = {
  Login: 'Login',
  Signup: 'Signup',
  PasswordVerification: 'PasswordVerification',
} as const;
export type AuthFlow = ValueOf<typeof AuthFlow>;

export const AuthTab = { Login: 'Login', Signup: 'Signup' } as const;
export type AuthTab = ValueOf<typeof AuthTab>;

/** A sign-in provider's details of a user who has no account yet. */
export interface SocialAuth {
  signupTicket?: string;
  email?: string;
}

/** What the viewer has typed. It stays when they look at the other screen. */
export type TypedFields = Partial<Record<'username' | 'password' | 'email', string>>;

export interface AuthContextValue {
  isCapsLocked: boolean;
  isSubmitInTransit: boolean;
  flow: AuthFlow;
  tab: AuthTab;
  useResponsiveUI: boolean;
  socialAuth: SocialAuth;
  typed: TypedFields;
  setTyped(field: keyof TypedFields, value: string): void;
  /** The name of a sign-up that had no response: the account may exist. */
  unansweredName?: string;
  socialAuthPortalEventEmitter?: ReturnType<typeof createListeners<[SocialAuthSuccess | SocialAuthError]>>;
  trackAuthClose(): void;
  /** Merges `change` into the value, and calls back once the new value has rendered. */
  updateContext(change: Partial<AuthContextValue>, callback?: () => void): void;
}

const DEFAULTS: AuthContextValue = {
  isCapsLocked: false,
  isSubmitInTransit: false,
  flow: AuthFlow.Signup,
  tab: AuthTab.Signup,
  useResponsiveUI: false,
  socialAuth: {},
  typed: {},
  setTyped: noop,
  trackAuthClose: noop,
  updateContext: noop,
};

export const { Context: AuthContext, withContext: withAuthContext } = createNamedContext(
  'AuthContext',
  DEFAULTS,
);

export const useAuthContext = (): AuthContextValue => use(AuthContext);

function CapsLockDetector({ onChange }: { onChange(isCapsLocked: boolean): void }) {
  const report = useEffectEvent(onChange);
  useEffect(() => {
    let wasLocked = false;
    function onKey(event: KeyboardEvent): void {
      // Autofill sends key events that have no modifier state.
      const isLocked = event.getModifierState?.('CapsLock') ?? false;
      if (isLocked === wasLocked) return;
      wasLocked = isLocked;
      report(isLocked);
    }
    document.addEventListener('keydown', onKey);
    document.addEventListener('keyup', onKey);
    return () => {
      document.removeEventListener('keydown', onKey);
      document.removeEventListener('keyup', onKey);
    };
  }, []);
  return null;
}

/** The context's initial values. They are read on the first render only. */
type InitialValues = Partial<
  Pick<AuthContextValue, 'flow' | 'useResponsiveUI' | 'socialAuth' | 'socialAuthPortalEventEmitter'>
>;

export function AuthContextProvider({
  flow = AuthFlow.Signup,
  useResponsiveUI = false,
  socialAuth = {},
  socialAuthPortalEventEmitter,
  children,
}: InitialValues & { children?: ReactNode }) {
  const [callbacks] = useState<(() => void)[]>([]);
  const [value, setValue] = useState<AuthContextValue>(() => ({
    ...DEFAULTS,
    flow,
    tab: flow === AuthFlow.Login ? AuthTab.Login : AuthTab.Signup,
    useResponsiveUI,
    socialAuth,
    socialAuthPortalEventEmitter,
    setTyped: (field, text) =>
      setValue((current) => ({ ...current, typed: { ...current.typed, [field]: text } })),
    updateContext(change, callback) {
      if (callback) callbacks.push(callback);
      setValue((current) => ({ ...current, ...change }));
    },
  }));
  useEffect(() => {
    for (const callback of callbacks.splice(0)) callback();
  });

  return (
    <AuthContext value={value}>
      {children}
      <CapsLockDetector onChange={(isCapsLocked) => value.updateContext({ isCapsLocked })} />
    </AuthContext>
  );
}

/** Wraps a component in an `AuthContextProvider`, whose props `mapProps` derives from the component's. */
export const withAuthContextProvider =
  <Props extends object>(mapProps?: (props: Props) => InitialValues) =>
  (Component: ComponentType<Props>): ComponentType<Props> => {
    function WithProvider(props: Props) {
      return (
        <AuthContextProvider {...mapProps?.(props)}>
          <Component {...props} />
        </AuthContextProvider>
      );
    }
    WithProvider.displayName = `withAuthContextProvider(${displayNameOf(Component)})`;
    return WithProvider;
  };
