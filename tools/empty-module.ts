/** Replaces packages that a library imports but the client doesn't need. */
export {}
