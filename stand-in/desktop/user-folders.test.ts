import { join } from "node:path"
import { expect, test } from "vitest"
import { getUserFolder } from "./user-folders"

const home = "/home/mika"

test.each([
    ["linux", {}, [], ".config/Quorel"],
    ["linux", { XDG_CONFIG_HOME: join(home, "settings") }, [], "settings/Quorel"],
    ["darwin", {}, [], "Library/Application Support/Quorel"],
    ["win32", { APPDATA: join(home, "Roaming") }, [], "Roaming/Quorel"],
    ["linux", {}, ["main.cjs", `--user-data-dir=${join(home, "trial")}`], "trial"],
] as const)(
    "on %s with environment %o and arguments %o, the user data is in %s",
    (platform, environment, args, folder) => {
        const system = { platform, environment, args: [...args], home }
        expect(getUserFolder("userData", "Quorel", system)).toBe(join(home, folder))
        expect(getUserFolder("logs", "Quorel", system)).toBe(join(home, folder, "logs"))
    },
)
