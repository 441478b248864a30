/** Sizes in pixels, and the picture of a person who has none of their own: a grey silhouette of 200 by 200. */
export const imagesConstants = {
  DEFAULT_SIZE: 120,
  DEFAULT_IMAGE:
    'data:image/png;base64,' +
    'iVBORw0KGgoAAAANSUhEUgAAAMgAAADIAgMAAADQNkYNAAAADFBMVEWKl6bg5emmsLzDy9LXUfndAAAACXBIWXMAAAsTAAALEwEAmpwYAAACYklE' +
    'QVRo3u3YO27CQBAG4D+LKKwoJUdwE4mSPkegIJgCIR+BktKX4A7pqNJzCfc5B1WiJGQf3sfvIRCIdstIn/DOzO7OBM+9FzLJJJNMMskkk0wuQg6N' +
    '2vUjG3yscR+ywud67UGaL6J4ssD3KmmyP5IBS+b4WVuSrDV5IEmjieKI8V3eL0MkXoGYeUhtkoIijUkUQ6yt+DbTJUubTAgytcmQILVNCoLsbTIg' +
    'CJyVJnOXbJNk5pJRkixcUibJ1CXDJFm75CFJapcUSfLkkrsk2btkkCSNS1SSAKn0u3+ouqT9fTLvku1VkFmXjDK5yVReppIFR0xykAXXheBSElx9' +
    'ggtWcI0LHgvBkyR4+ATPq+QRF7QKgoZE0PYImitBCydpFAXtqKDpFbTWkgZeMCYIhhHJyHP8GXXe8U0wJEpG0TzvZ3J9pDq8AI+7lieH40HeseRN' +
    '3zD3HHkzb8t7hmzsx2KcJiv3eX3t3yklm6tNt4Ubx0nVdIlqo2QBzyqjZO8jKkaW8K5JhNR+UoRJhcBqg2QZImWQ1CFShEjwu+wvA/NddswQ63f9' +
    'jzlSeew+zaC2Ym0G1FaszYDairUZRGaKwHyByLATqGbEZj1/YwZu9+b+EZ5CQv0y0jXpViaY3Nv5R2SgDEwYIANmhAxkwIyQIXqDeQ8zqAqzqgxk' +
    'jI0og4yxEWVQRWkVJti06MSATYtODML/fwmNsWAzqXMJNpM6l+BOi3liwCZfpx9s8nX6wdxI9r0Etl50xZxAmjRRDgHoIpOTiiGtReYM2Z5KZgwZ' +
    'nUqWDJn8AVkwpLwNMj0TGf4/8g4LhAKAfH1VDwAAAABJRU5ErkJggg==',
} as const;
