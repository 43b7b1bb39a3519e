import { app } from "electron"

/** Environment variable that enables development mode, in which the page is loaded from Vite's server. */
export const RUN_MODE_VARIABLE = "QUOREL_MODE"

export const isDevelopment = () => process.env[RUN_MODE_VARIABLE] === "development"

/**
 * Returns the folder that contains the files packaged next to the application. For an unpackaged application, this is
 * the application's own folder.
 */
export const resourcesFolder = () => (app.isPackaged ? process.resourcesPath : app.getAppPath())
