const SECRET_NAME = /password|token/i;

/** A copy in which the value of every member that is named like a password or a token is hidden, at any depth. */
export function filterSecrets<T>(value: T): T {
  if (Array.isArray(value)) return value.map(filterSecrets) as T;
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, member]) => [
      name,
      SECRET_NAME.test(name) ? '[FILTERED]' : filterSecrets(member),
    ]),
  ) as T;
}
