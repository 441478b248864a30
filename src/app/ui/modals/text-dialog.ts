/** The line of a dialog that asks for one text. */
export const textDialog = { load: () => import('../forms/text-form').then((file) => file.TextForm) };
