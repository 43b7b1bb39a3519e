/** Takes the place of a package that the client can do without. */
export {}
