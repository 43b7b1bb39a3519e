import { app } from "electron"

/** The variable that selects development mode, in which the page comes from Vite's server. */
export const RUN_MODE_VARIABLE = "QUOREL_MODE"

export const isDevelopment = () => process.env[RUN_MODE_VARIABLE] === "development"

/** What lies beside the application when it is packaged. An unpackaged run keeps both in one folder. */
export const resourcesFolder = () => (app.isPackaged ? process.resourcesPath : app.getAppPath())
