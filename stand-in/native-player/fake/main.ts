/** The fake has nothing to do in the main process. */
export const registerMpvVortaIpc = () => ({ dispose() {} })
