import { createContext, type ReactNode, useContext } from 'react';

const Context = createContext(true);

/** With false, the services below skip their start-up queries and rely on push messages. */
export const FetchSupplementaryProvider = ({
  fetchSupplementary,
  children,
}: {
  fetchSupplementary: boolean;
  children?: ReactNode;
}) => <Context value={fetchSupplementary}>{children}</Context>;

export const useFetchSupplementary = (): boolean => useContext(Context);
