import type { TorrentClientActionRequest, TorrentClientTorrent } from "@/core/records/torrent-client"

interface TorrentCommand {
    /**
     * Whether the command applies to `torrents`, which is never empty. `listLength` is the number of torrents in the
     * client.
     */
    isPossible: (torrents: TorrentClientTorrent[], listLength: number) => boolean
}

interface SentCommand extends TorrentCommand {
    /** Creates the request for one torrent. `torrents` are all torrents that the command is sent for. */
    toRequest: (hash: string, torrents: TorrentClientTorrent[]) => TorrentClientActionRequest
    /** If true, requests from the toolbar also contain the path of the torrent's content. */
    toolbarSendsPath?: boolean
}

export const isStopped = ({ status }: TorrentClientTorrent) => status === "paused" || status === "stopped"

const isDone = ({ progress }: TorrentClientTorrent) => progress === 1
const isSizeKnown = ({ size }: TorrentClientTorrent) => size !== "0 B"
const always = () => true

function isAlone(torrents: TorrentClientTorrent[]): torrents is [TorrentClientTorrent] {
    return torrents.length === 1
}

/** Commands that are sent without opening a dialog. */
const SENT_COMMANDS = {
    resume: {
        isPossible: (torrents) => torrents.some(isStopped),
        toRequest: (hash) => ({ action: "resume", hash }),
        toolbarSendsPath: true,
    },
    pause: {
        isPossible: (torrents) => !torrents.every(isStopped),
        toRequest: (hash) => ({ action: "pause", hash }),
        toolbarSendsPath: true,
    },
    "force-start": {
        isPossible: (torrents) => !torrents.every(isDone),
        toRequest: (hash, torrents) => ({
            action: "force-start",
            hash,
            value: !torrents.every(({ forceStart }) => forceStart),
        }),
        toolbarSendsPath: true,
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
        toolbarSendsPath: true,
    },
    reannounce: {
        isPossible: always,
        toRequest: (hash) => ({ action: "reannounce", hash }),
        toolbarSendsPath: true,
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

/** Commands that open a dialog or, in the case of "open-folder", a folder on the server's machine. */
const ASKING_COMMANDS = {
    rename: { isPossible: isAlone },
    "move-storage": { isPossible: (torrents) => isAlone(torrents) && isSizeKnown(torrents[0]) },
    "open-folder": { isPossible: (torrents) => isAlone(torrents) && isSizeKnown(torrents[0]) },
    remove: { isPossible: always },
} satisfies Record<string, TorrentCommand>

export type SentCommandName = keyof typeof SENT_COMMANDS
export type TorrentCommandName = SentCommandName | keyof typeof ASKING_COMMANDS

const TORRENT_COMMANDS: Record<TorrentCommandName, TorrentCommand> = { ...SENT_COMMANDS, ...ASKING_COMMANDS }

/** Whether the command applies to these torrents. Callers also disable most commands while a request is pending. */
export function isCommandPossible(
    command: TorrentCommandName,
    torrents: TorrentClientTorrent[],
    listLength: number,
): boolean {
    return torrents.length > 0 && TORRENT_COMMANDS[command].isPossible(torrents, listLength)
}

/** Creates the toolbar's requests, one for each selected torrent. */
export function requestsForSelection(
    command: SentCommandName,
    torrents: TorrentClientTorrent[],
): TorrentClientActionRequest[] {
    const { toRequest, toolbarSendsPath }: SentCommand = SENT_COMMANDS[command]
    return torrents.map(({ hash, contentPath }) => ({
        ...toRequest(hash ?? "", torrents),
        ...(toolbarSendsPath && { dir: contentPath ?? "" }),
    }))
}

/** Creates the request that a torrent's context menu or details panel sends. */
export function requestForTorrent(command: SentCommandName, torrent: TorrentClientTorrent): TorrentClientActionRequest {
    return SENT_COMMANDS[command].toRequest(torrent.hash ?? "", [torrent])
}

export const removalsOf = (torrents: TorrentClientTorrent[]): TorrentClientActionRequest[] =>
    torrents.map(({ hash, contentPath }) => ({ action: "remove", hash: hash ?? "", dir: contentPath ?? "" }))
