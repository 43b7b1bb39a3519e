import { join } from "node:path"

/** Leads the application to the stand-ins for what a developer's machine lacks. */
export function standInEnvironment(buildFolder: string): Record<string, string> {
    return {
        QUOREL_NATIVE_PLAYER: join(buildFolder, "stand-in/native-player"),
        QUOREL_SKIP_TIMES_URL: "http://127.0.0.1:43211/stand-in/skip-times",
    }
}
