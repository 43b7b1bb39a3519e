import { existsSync } from "node:fs"
import { join } from "node:path"
import { getServerFileName } from "../main/server-file-name.ts"

const USUAL_SERVER_PORT = 43211

/**
 * Returns environment variables that make the application use the stand-in for the native player. If the project
 * contains no real server, they also replace some public services with the stand-in server.
 */
export function standInEnvironment(buildFolder: string, serverPort = USUAL_SERVER_PORT): Record<string, string> {
    const server = `http://127.0.0.1:${serverPort}`
    const hasOwnServer = existsSync(join("binaries", getServerFileName(process.platform, process.arch)))
    return {
        QUOREL_NATIVE_PLAYER: join(buildFolder, "stand-in/native-player"),
        // Use the stand-in server instead of public services, which don't know the sample library's media.
        ...(!hasOwnServer && {
            QUOREL_SKIP_TIMES_URL: `${server}/skip-times`,
            QUOREL_TRAILER_HOST: `${server}/trailers`,
        }),
    }
}
