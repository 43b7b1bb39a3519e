import type { TorrentClientActionRequest, TorrentClientTorrent } from "@/core/records/torrent-client"

interface TorrentCommand {
    /** For these torrents together, one at least, out of `listLength` in the client. */
    isPossible: (torrents: TorrentClientTorrent[], listLength: number) => boolean
}

interface SentCommand extends TorrentCommand {
    /** For one torrent among those that are commanded together. */
    toRequest: (hash: string, torrents: TorrentClientTorrent[]) => TorrentClientActionRequest
    /** The toolbar also tells where the content lies. */
    toolbarTellsPath?: boolean
}

export const isStopped = ({ status }: TorrentClientTorrent) => status === "paused" || status === "stopped"

const isDone = ({ progress }: TorrentClientTorrent) => progress === 1
const isSizeKnown = ({ size }: TorrentClientTorrent) => size !== "0 B"
const always = () => true

function isAlone(torrents: TorrentClientTorrent[]): torrents is [TorrentClientTorrent] {
    return torrents.length === 1
}

/** The commands that are sent as they are clicked. */
const SENT_COMMANDS = {
    resume: {
        isPossible: (torrents) => torrents.some(isStopped),
        toRequest: (hash) => ({ action: "resume", hash }),
        toolbarTellsPath: true,
    },
    pause: {
        isPossible: (torrents) => !torrents.every(isStopped),
        toRequest: (hash) => ({ action: "pause", hash }),
        toolbarTellsPath: true,
    },
    "force-start": {
        isPossible: (torrents) => !torrents.every(isDone),
        toRequest: (hash, torrents) => ({
            action: "force-start",
            hash,
            value: !torrents.every(({ forceStart }) => forceStart),
        }),
        toolbarTellsPath: true,
    },
    "queue-up": {
        isPossible: (torrents, listLength) => isAlone(torrents) && listLength > 1 && torrents[0].queueIndex !== 0,
        toRequest: (hash) => ({ action: "queue-up", hash }),
    },
    "queue-down": {
        isPossible: (torrents, listLength) =>
            isAlone(torrents) && listLength > 1 && torrents[0].queueIndex !== listLength - 1,
        toRequest: (hash) => ({ action: "queue-down", hash }),
    },
    recheck: {
        isPossible: (torrents) => torrents.some(isSizeKnown),
        toRequest: (hash) => ({ action: "recheck", hash }),
        toolbarTellsPath: true,
    },
    reannounce: {
        isPossible: always,
        toRequest: (hash) => ({ action: "reannounce", hash }),
        toolbarTellsPath: true,
    },
    "set-sequential": {
        isPossible: (torrents) => isAlone(torrents) && !isDone(torrents[0]) && torrents[0].status !== "seeding",
        toRequest: (hash, torrents) => ({
            action: "set-sequential",
            hash,
            value: !torrents.every(({ sequential }) => sequential),
        }),
    },
} satisfies Record<string, SentCommand>

/** These ask first, or open the folder on the server's machine. */
const ASKING_COMMANDS = {
    rename: { isPossible: isAlone },
    "move-storage": { isPossible: (torrents) => isAlone(torrents) && isSizeKnown(torrents[0]) },
    "open-folder": { isPossible: (torrents) => isAlone(torrents) && isSizeKnown(torrents[0]) },
    remove: { isPossible: always },
} satisfies Record<string, TorrentCommand>

export type SentCommandName = keyof typeof SENT_COMMANDS
export type TorrentCommandName = SentCommandName | keyof typeof ASKING_COMMANDS

const TORRENT_COMMANDS: Record<TorrentCommandName, TorrentCommand> = { ...SENT_COMMANDS, ...ASKING_COMMANDS }

/** Whether these torrents allow it; a request that is on its way may still forbid it. */
export function isCommandPossible(
    command: TorrentCommandName,
    torrents: TorrentClientTorrent[],
    listLength: number,
): boolean {
    return torrents.length > 0 && TORRENT_COMMANDS[command].isPossible(torrents, listLength)
}

/** What the toolbar sends: a request for each of the selected torrents. */
export function requestsForSelection(
    command: SentCommandName,
    torrents: TorrentClientTorrent[],
): TorrentClientActionRequest[] {
    const { toRequest, toolbarTellsPath }: SentCommand = SENT_COMMANDS[command]
    return torrents.map(({ hash, contentPath }) => ({
        ...toRequest(hash ?? "", torrents),
        ...(toolbarTellsPath && { dir: contentPath ?? "" }),
    }))
}

/** What a torrent's own menu and its details send. */
export function requestForTorrent(command: SentCommandName, torrent: TorrentClientTorrent): TorrentClientActionRequest {
    return SENT_COMMANDS[command].toRequest(torrent.hash ?? "", [torrent])
}

export const removalsOf = (torrents: TorrentClientTorrent[]): TorrentClientActionRequest[] =>
    torrents.map(({ hash, contentPath }) => ({ action: "remove", hash: hash ?? "", dir: contentPath ?? "" }))
