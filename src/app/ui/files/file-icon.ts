const ICONS = new Map(Object.entries({ doc: 'doc', docx: 'doc', odt: 'doc', rtf: 'doc', pdf: 'pdf' }));

/** What follows the last dot, in small letters; the whole name when it has none. */
export function extensionOf(name: string | null | undefined): string {
  return name?.slice(name.lastIndexOf('.') + 1).toLowerCase() ?? '';
}

/** The icon for a file of this name. */
export function fileIcon(name: string | null | undefined): string {
  return ICONS.get(extensionOf(name)) ?? 'attached-file';
}
