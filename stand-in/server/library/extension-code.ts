/*
 * Writes the source code of a sample extension as one string. `writeExtensionCode` looks up the
 * functions of the extension type in `FUNCTIONS`, turns each triple into code with `writeGo` or
 * `writeScript`, and joins the results beneath a head that declares `site`. The function bodies
 * refer to that constant, so the head and both writers have to agree on its name.
 */
import type { ExtensionType } from "@/core/records/extension"

/** Functions in the sample code of each extension type. Each function requests its path from the extension's site. */
const FUNCTIONS: Record<ExtensionType, [name: string, parameter: string, path: string][]> = {
    plugin: [
        ["start", "settings", "/start"],
        ["onEpisodeAired", "episode", "/episodes"],
    ],
    "anime-torrent-provider": [
        ["search", "options", "/search"],
        ["smartSearch", "options", "/releases"],
        ["getTorrentInfoHash", "torrent", "/hash"],
        ["getTorrentMagnetLink", "torrent", "/magnet"],
        ["getLatest", "options", "/latest"],
    ],
    "manga-provider": [
        ["search", "options", "/manga"],
        ["findChapters", "id", "/chapters"],
        ["findChapterPages", "id", "/pages"],
    ],
    "onlinestream-provider": [
        ["search", "options", "/shows"],
        ["findEpisodes", "id", "/episodes"],
        ["findEpisodeServer", "episode", "/stream"],
    ],
    "custom-source": [
        ["listAnime", "options", "/anime"],
        ["listManga", "options", "/manga"],
    ],
}

/**
 * Only "go" selects Go. Any other language gets script syntax, where "typescript" merely adds a
 * type to the parameter.
 */
export function writeExtensionCode(type: ExtensionType, id: string, language: string): string {
    const site = `https://${id}.example`
    const functions = FUNCTIONS[type].map(([name, parameter, path]) =>
        language === "go" ? writeGo(name, parameter, path) : writeScript(name, parameter, path, language),
    )
    const head = language === "go" ? `package main\n\nconst site = "${site}"` : `const site = "${site}"`
    return `${[head, ...functions].join("\n\n")}\n`
}

function writeScript(name: string, parameter: string, path: string, language: string): string {
    const type = language === "typescript" ? ": unknown" : ""
    // The escaped `${reply.status}` stays in the text and is evaluated when the extension runs,
    // while name and path are filled in here.
    return `export async function ${name}(${parameter}${type}) {
    const reply = await fetch(site + "${path}", { method: "POST", body: JSON.stringify(${parameter}) })
    if (!reply.ok) throw new Error(\`${name}: \${reply.status}\`)
    return reply.json()
}`
}

function writeGo(name: string, parameter: string, path: string): string {
    // Go exports only capitalized names, so `onEpisodeAired` becomes `OnEpisodeAired`.
    return `func ${name[0]?.toUpperCase()}${name.slice(1)}(${parameter} any) (any, error) {
	return post(site+"${path}", ${parameter})
}`
}
