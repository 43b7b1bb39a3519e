import { join } from "node:path"

const USUAL_SERVER_PORT = 43211

/** Leads the application to the stand-ins for what a developer's machine lacks. */
export function standInEnvironment(buildFolder: string, serverPort = USUAL_SERVER_PORT): Record<string, string> {
    return {
        QUOREL_NATIVE_PLAYER: join(buildFolder, "stand-in/native-player"),
        QUOREL_SKIP_TIMES_URL: `http://127.0.0.1:${serverPort}/skip-times`,
    }
}
