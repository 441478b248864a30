/** Makes a function that writes each message to the log once. */
export function createWarnOnce(logger: { warn?: (message: string) => void } = console): (message: string) => void {
  const written = new Set<string>();
  return (message) => {
    if (!message || written.has(message)) return;
    written.add(message);
    logger.warn?.(message);
  };
}
