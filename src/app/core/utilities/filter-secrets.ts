const SECRET_NAME = /password|token|^link_account$/i;

/** A copy in which every member that is named like a password or a token, or links an account, is hidden at any depth. */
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
