import { homedir, tmpdir } from "node:os"
import { join } from "node:path"

type FolderName = "home" | "appData" | "userData" | "logs" | "temp" | "pictures" | "downloads"

/**
 * Returns the path of a standard folder. The argument `--user-data-dir=FOLDER` changes the user-data folder, which also
 * contains the logs.
 */
export function getUserFolder(
    folder: FolderName,
    applicationName: string,
    { platform = process.platform, environment = process.env, args = process.argv, home = homedir() } = {},
): string {
    const appData = () => {
        if (platform === "darwin") return join(home, "Library/Application Support")
        if (platform === "win32") return environment.APPDATA || join(home, "AppData/Roaming")
        return environment.XDG_CONFIG_HOME || join(home, ".config")
    }
    const userData = () => {
        const prefix = "--user-data-dir="
        const named = args.find((arg) => arg.startsWith(prefix))?.slice(prefix.length)
        return named || join(appData(), applicationName)
    }
    const folders: Record<FolderName, () => string> = {
        home: () => home,
        appData,
        userData,
        logs: () => join(userData(), "logs"),
        temp: tmpdir,
        pictures: () => join(home, "Pictures"),
        downloads: () => join(home, "Downloads"),
    }
    return folders[folder]()
}
