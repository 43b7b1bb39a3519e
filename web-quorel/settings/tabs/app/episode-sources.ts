/*
 * Builds a select's options from the server status, the plugin list and the current choice. Fixed
 * sources come first and plugins follow.
 */
import type { ServerStatus } from "@/core/records/server-status"

interface EpisodeTabExtension {
    id?: string | null
    name?: string | null
    tabName?: string | null
}

interface Source {
    value: string
    label: string
}

/**
 * Returns the options for the default episode source. Includes the selected plugin even if it's no longer installed.
 */
export function listEpisodeSources(
    status: ServerStatus | undefined,
    extensions: EpisodeTabExtension[],
    chosen: string | undefined,
): Source[] {
    const { debridSettings, torrentstreamSettings, settings } = status ?? {}
    // The map is keyed by option value, so a repeated id yields one option with the last label. A
    // tab name "Watch" and name "Alpha" give "Watch (Alpha)".
    const plugins = new Map(
        extensions.map(({ id, name, tabName }) => [`ext:${id}`, tabName ? `${tabName} (${name})` : (name ?? "")]),
    )
    // A source that isn't enabled leaves a falsy entry, which the filter removes. Only the plugins
    // are sorted.
    const sources = [
        { value: "-", label: "Automatic" },
        { value: "library", label: "Local library" },
        debridSettings?.enabled && { value: "debridstream", label: "Debrid streaming" },
        torrentstreamSettings?.enabled && { value: "torrentstream", label: "Torrent streaming" },
        settings?.library?.enableOnlinestream && { value: "onlinestream", label: "Online streaming" },
        ...[...plugins]
            .map(([value, label]) => ({ value, label }))
            .toSorted((one, other) => one.label.localeCompare(other.label)),
    ].filter((source) => !!source)
    // Only values with the "ext:" prefix can get the extra option. Without it, the select would
    // have no entry for a selected plugin that is gone.
    if (!chosen?.startsWith("ext:") || plugins.has(chosen)) return sources
    return [...sources, { value: chosen, label: "Unavailable plugin" }]
}
