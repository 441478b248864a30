/** The results that can be entered, with their texts; the school is sent the English word. */
const RESULTS: Record<string, string> = {
  positive: 'MEDICAL.POSITIVE',
  negative: 'MEDICAL.NEGATIVE',
  void: 'MEDICAL.VOID',
};

export const testResults = Object.keys(RESULTS);

/** For the `i18n` pipe, which leaves a word of the school's own as it is. */
export const resultText = (result: string | undefined) => RESULTS[result ?? ''] ?? result;
