// The phone app puts its bridge to the device in place of this file.
