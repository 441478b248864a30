/** What a card of the footer looks like, and what a tap on it does. */
export interface CardConfig {
  /** CSS gradient behind the icon. */
  background: string;
  svgName: string;
  /** The icon points on in the direction of reading. */
  turns?: boolean;
  callback: (event: Event) => void;
}

/** The card's three lines, translated. */
export interface CardData {
  title: string;
  body: string;
  footer: string;
}

/** The page that a tapped card leads to. */
export interface PageTarget {
  state: string;
  params?: Record<string, unknown>;
}

/** What a card hands to the footer when it is tapped. */
export interface CardTap {
  e: Event;
  config: PageTarget;
}
