import { endpointTables } from '../src/app/core/request/endpoint-tables.ts';
import { parentsEveningTable } from '../src/app/parentsevening/services/parents-evening-table.ts';

interface Method {
  methodName: string;
  adds?: boolean;
  removes?: boolean;
}

export const methodsThat = (isMeant: (method: Method) => unknown) =>
  [...Object.values(endpointTables), parentsEveningTable].flatMap(({ namespace, methods }) =>
    Object.values<Method>(methods)
      .filter(isMeant)
      .map(({ methodName }) => `${namespace}.${methodName}`),
  );

/** The methods that make something anew each time they are called. */
export const ADDING = methodsThat(({ adds }) => adds);

/** Those that take away what is stored. */
export const REMOVING = methodsThat(({ removes }) => removes);
