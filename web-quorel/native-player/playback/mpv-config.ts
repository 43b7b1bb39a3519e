/** Options that are reserved for the application. `parseMpvConfig` lists them in `ignored`. */
const MPV_CONFIG_BLOCKED_KEYS = [
    "vo",
    "wid",
    "osc",
    "osd",
    "input-ipc-server",
    "input-unix-socket",
    "idle",
    "keep-open",
    "log-file",
]

export interface MpvConfig {
    parsed: { [key: string]: string }
    ignored: string[]
}

/**
 * Returns the options that an `mpv.conf` sets outside of profiles. The engine reads the file itself; the application
 * needs the result so that its own settings don't override the user's.
 */
export function parseMpvConfig(text: string | null | undefined): MpvConfig {
    const parsed = new Map<string, string>()
    const ignored: string[] = []
    for (const line of (text ?? "").split(/\r?\n/)) {
        const setting = stripComments(line.trim())
        if (!setting) continue
        // The lines below a `[profile]` heading apply only to that profile.
        if (/^\[.*\]$/.test(setting)) break

        const [, name = "", value = "yes"] = setting.match(/^([^=]*)(?:=(.*))?$/) ?? []
        const key = normalizeKey(name)
        if (!key) continue
        if (/[^\w\-./:@+]/.test(key) || MPV_CONFIG_BLOCKED_KEYS.includes(key)) ignored.push(key)
        else parsed.set(key, unquote(value))
    }
    return { parsed: Object.fromEntries(parsed), ignored }
}

function stripComments(line: string): string {
    if (/^(#|\/\/)/.test(line)) return ""
    // A "#" can also start a color, such as `#FFD700`.
    const uncommented = line.replace(/(?<=\s)#(?![\da-f]{3,8}(?:\b|["']|$)).*/i, "")
    const slashes = uncommented.indexOf("//")
    const isComment = slashes >= 0 && !/https?:$/i.test(uncommented.slice(0, slashes))
    return (isComment ? uncommented.slice(0, slashes) : uncommented).trim()
}

function normalizeKey(name: string): string {
    return name.trim().replace(/^--/, "").toLowerCase().replaceAll("_", "-")
}

function unquote(value: string): string {
    const [, , quoted] = value.trim().match(/^(["'])(.*)\1$/) ?? []
    return (quoted ?? value).trim()
}
