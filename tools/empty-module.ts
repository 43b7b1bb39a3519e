/** Replaces packages that the client doesn't need. */
export {}
