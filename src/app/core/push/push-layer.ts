/** The fields of a push message, as the push service delivers them. */
export interface PushData {
  /** The family, a dot, and the kind: "employeecallout.new". */
  notification_type?: string;
  title?: string;
  body?: string;
  /** A record, or its JSON text. */
  specifics?: unknown;
  recipient_username?: string;
  establishment_id?: string | number;
  api_hostname?: string;
  /** The user has tapped the system's notification. */
  isBackground?: boolean;
}

export interface PushMessage {
  data?: PushData | null;
}

export interface PushListener {
  onMessage(message: PushMessage | null): void;
  /** The push service has given this device another token. */
  onRefresh(token: string): void;
  /** To a school, and sees what opens; the demo asks for nothing and gets no messages. */
  isSignedIn(): boolean;
  /** A tapped message leads on from this page; undefined while its user may still sign in here. */
  follows(tapped: PushData): boolean | undefined;
}

/** The way to the push service: the phone shell's plug-in, the browser's push client, or a test's script. */
export interface PushLayer {
  /** Listens from now on, and gives the device's token; null when the user has refused notifications. */
  start(listener: PushListener): Promise<string | null>;
}

declare global {
  interface Window {
    /** Put there by a journey before the client starts, in place of the browser's push client. */
    scriptedPush?: PushLayer;
  }
}
