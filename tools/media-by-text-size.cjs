/** Sizes in `@media` are those of text of normal size; a window with larger text gets the layout of a smaller one. */
module.exports = () => ({
  postcssPlugin: 'media-by-text-size',
  AtRule: {
    media(rule) {
      rule.params = rule.params.replace(/([\d.]+)px/g, (_, pixels) => `${pixels / 16}em`);
    },
  },
});
module.exports.postcss = true;
