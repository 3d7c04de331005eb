import { createContext, type ReactNode, useContext } from 'react';

const Context = createContext(true);

/** Whether the services below run start-up queries. If not, they rely on push messages alone. */
export const FetchSupplementaryProvider = ({
  fetchSupplementary,
  children,
}: {
  fetchSupplementary: boolean;
  children?: ReactNode;
}) => <Context value={fetchSupplementary}>{children}</Context>;

export const useFetchSupplementary = (): boolean => useContext(Context);
