/** The choice that leaves a group's access out of the question. */
export const documentAccessConstants = { N_A: 'N/A' } as const;
