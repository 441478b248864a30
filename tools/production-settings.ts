/** Joins the first page's fifty small script files into one, which is smaller and starts sooner. */
export const productionSettings = { NG_BUILD_OPTIMIZE_CHUNKS: '1' };
