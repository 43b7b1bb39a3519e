import type { TorrentClientTorrent } from "@/core/records/torrent-client"

/** Hashes of the torrents whose checkboxes are checked, and of the torrent whose row is marked as focused. */
export interface TorrentSelection {
    selected: ReadonlySet<string>
    focused: string | null
}

export const NOTHING_SELECTED: TorrentSelection = { selected: new Set(), focused: null }

export function check(selection: TorrentSelection, hash: string, isSelected: boolean): TorrentSelection {
    const selected = new Set(selection.selected)
    if (!isSelected) {
        selected.delete(hash)
        return { ...selection, selected }
    }
    return { selected: selected.add(hash), focused: hash }
}

export const toggleFocus = (selection: TorrentSelection, hash: string): TorrentSelection => ({
    ...selection,
    focused: selection.focused === hash ? null : hash,
})

export const selectOnly = (hash: string): TorrentSelection => ({ selected: new Set([hash]), focused: hash })

/** Selects a torrent when its context menu opens. If the torrent is already selected, the selection is kept. */
export const selectForContextMenu = (selection: TorrentSelection, hash: string): TorrentSelection =>
    selection.selected.has(hash) ? { ...selection, focused: hash } : selectOnly(hash)

/** Removes torrents that no longer exist from the selection. Returns the same object if nothing changes. */
export function removeMissingTorrents(selection: TorrentSelection, torrents: TorrentClientTorrent[]): TorrentSelection {
    const { selected, focused } = selection
    const present = new Set(torrents.map(({ hash }) => hash))
    const remaining = [...selected].filter((hash) => present.has(hash))
    const isFocusGone = focused !== null && !present.has(focused)
    if (remaining.length === selected.size && !isFocusGone) return selection
    return { selected: new Set(remaining), focused: isFocusGone ? null : focused }
}
