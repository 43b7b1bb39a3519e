/** Stands in for the package's main entry: it plays nothing and has no channels of its own. */
export const registerMpvVortaIpc = () => ({ dispose() {} })
