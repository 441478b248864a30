import { endpointTables } from '../src/app/core/request/endpoint-tables.ts';
import { parentsEveningTable } from '../src/app/parentsevening/services/parents-evening-table.ts';

/** The methods that make something anew each time they are called. */
export const ADDING = [...Object.values(endpointTables), parentsEveningTable].flatMap(({ namespace, methods }) =>
  Object.values<{ methodName: string; adds?: boolean }>(methods)
    .filter(({ adds }) => adds)
    .map(({ methodName }) => `${namespace}.${methodName}`),
);
