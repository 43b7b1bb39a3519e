/** The fake player does nothing in the main process. */
export const registerMpvVortaIpc = () => ({ dispose() {} })
