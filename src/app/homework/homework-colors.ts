/** The colours of the homework pages and of their dialogs' heads. */
export const headerGradientColors = { from: '#4889ec', to: '#4ba8e7' };
