import { expect, test } from "vitest"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import {
    type ComingFilm,
    followStreams,
    type StreamEvent,
    type StreamOrigin,
    type StreamRecords,
} from "./stream-records"

const choice = { active: true, mediaTitle: "Lighthouse" }
const finished = { ...choice, active: false }
const checking = { state: "CHECKING_TORRENT" }
const downloading = { status: "downloading", message: "20%" }
const figures = { seeders: 3 }

/** As long as none is named, another device's. */
const elsewhere: StreamOrigin = {}
const earlier: StreamOrigin = {}
const origin: StreamOrigin = {}
const coming = (film: Partial<ComingFilm>): StreamRecords => ({
    coming: { phase: "asked", origin: elsewhere, askedBy: film.origin && "page", ...film },
})
const playing = { playing: { phase: "playing" as const, isOwn: true, origin: earlier, figures, choice } }
const torrent = (message: TorrentstreamStateMessage): StreamEvent => ({ type: "torrentstream-state", payload: message })
const debrid = (status: string, torrentName?: string): StreamEvent => ({
    type: "debrid-stream-state",
    payload: { ...downloading, status, ...(torrentName && { torrentName }) },
})
const select = (payload: typeof choice): StreamEvent => ({ type: "stream-auto-select-status", payload })

const nothing: StreamRecords = {}
const ownTorrent = coming({ kind: "torrent", origin })
const ownDebrid = coming({ kind: "debrid", origin })
const namedDebrid = coming({ kind: "debrid", origin, debrid: { ...downloading, torrentName: "Lighthouse" } })
const ownFile = coming({ kind: "file", origin })
const readyFile = coming({ phase: "ready", kind: "file", origin })
const waitingFile = coming({ phase: "waiting", kind: "file", origin })
const refusedFile = coming({ phase: "refused", kind: "file", origin })
const readyDebrid = coming({ phase: "ready", kind: "debrid", origin })
const lost: StreamEvent = { type: "connection-lost" }
const opened: StreamEvent = { type: "player-opened" }
const missedDebrid = coming({ phase: "missed", kind: "debrid", origin })
const missedTorrent = coming({ phase: "missed", kind: "torrent", origin })
const foreign = { playing: { phase: "playing" as const, isOwn: false, origin: elsewhere, figures } }
const unknownFigures = { playing: { ...playing.playing, figures: undefined } }
const ownPlaying = { phase: "playing" as const, isOwn: true, origin }
const readyTorrent = {
    ...coming({ phase: "ready", kind: "torrent", origin }),
    playing: { ...ownPlaying, choice: finished },
}
const awaitedTorrent: StreamRecords = { ...ownTorrent, player: "open" }
const refusedTorrent = coming({ phase: "refused", kind: "torrent", origin })
const closedPlayer: StreamRecords = { player: "closed" }
const leavingTorrent = {
    phase: "asked" as const,
    askedBy: "page" as const,
    kind: "torrent" as const,
    origin,
    canLeave: true,
}
const waitingTorrent = coming({ phase: "waiting", kind: "torrent", origin })

test.each<[string, StreamRecords, StreamEvent, StreamRecords]>([
    [
        "a start replaces all that was known of the film before",
        { ...coming({ kind: "debrid", origin: earlier, debrid: downloading, choice }), ...playing },
        { type: "start", kind: "torrent", origin, askedBy: "page" },
        { ...waitingTorrent, ...playing },
    ],
    ["its turn comes", waitingTorrent, { type: "asked" }, ownTorrent],
    ["it fails", ownTorrent, { type: "over", origin }, nothing],
    ["an earlier one fails late", ownTorrent, { type: "over", origin: earlier }, ownTorrent],
    ["one of another device is stopped", ownTorrent, { type: "over", origin: elsewhere }, ownTorrent],
    [
        "after silence, something is told",
        ownFile,
        { type: "silence" },
        coming({ kind: "file", origin, loading: { state: "LOADING" } }),
    ],

    [
        "a step begins what nobody started here",
        nothing,
        torrent({ state: "loading", data: checking }),
        coming({ kind: "torrent", loading: checking }),
    ],
    ["so does a download", nothing, debrid("downloading"), coming({ kind: "debrid", debrid: downloading })],
    ["and a choice, of whichever kind", nothing, select(choice), coming({ choice })],
    [
        "which the next step tells",
        coming({ choice }),
        debrid("downloading"),
        coming({ kind: "debrid", choice, debrid: downloading }),
    ],
    ["a finished choice begins nothing", nothing, select(finished), nothing],
    ["and leaves nothing of its own", coming({ choice }), select(finished), nothing],
    ["nor is it that of the next film", ownTorrent, select(finished), ownTorrent],
    [
        "but it belongs to the film that it was made for",
        coming({ kind: "torrent", origin, choice }),
        select(finished),
        coming({ kind: "torrent", origin, choice: finished }),
    ],

    ["events of another kind leave it alone", ownDebrid, torrent({ state: "loading", data: checking }), ownDebrid],
    ["also when they end something", ownTorrent, debrid("failed"), ownTorrent],
    ["also of a file", ownFile, torrent({ state: "stopped" }), ownFile],
    ["a choice is none among files", ownFile, select(choice), ownFile],
    ["before its turn, none is about it", waitingTorrent, torrent({ state: "loading-failed" }), waitingTorrent],

    ["a torrent fails", ownTorrent, torrent({ state: "loading-failed" }), nothing],
    ["a debrid stream is ready", coming({ kind: "debrid", origin, choice }), debrid("ready"), readyDebrid],
    ["another device's, too, which is over with that", coming({ kind: "debrid" }), debrid("ready"), nothing],
    ["it fails", ownDebrid, debrid("failed"), nothing],
    ["but not with that of another device", namedDebrid, debrid("failed", "Harbour"), namedDebrid],
    ["it comes", readyDebrid, { type: "film", from: "debrid" }, { debrid: origin }],
    ["also without a word before", ownDebrid, { type: "film", from: "debrid" }, { debrid: origin }],
    ["not with a file's film", ownDebrid, { type: "film", from: "localfile" }, ownDebrid],
    ["a file is on its way until it is there", ownFile, { type: "answered", origin }, readyFile],
    ["it comes", readyFile, { type: "film", from: "localfile" }, nothing],
    ["an answer says nothing of a stream", ownTorrent, { type: "answered", origin }, ownTorrent],
    [
        "a loaded torrent is there to play, with the choice that led to it",
        { ...coming({ kind: "torrent", origin, choice: finished, loading: checking }), ...playing },
        torrent({ state: "loaded" }),
        readyTorrent,
    ],
    ["and has begun", readyTorrent, torrent({ state: "started-playing" }), readyTorrent],
    ["a player has it", readyTorrent, { type: "film", from: "torrent" }, { playing: readyTorrent.playing }],
    ["also without a word before", ownTorrent, { type: "film", from: "torrent" }, { playing: ownPlaying }],
    ["no other player can get it", readyTorrent, { type: "film-elsewhere" }, readyTorrent],
    ["unless it is for one", { coming: leavingTorrent }, { type: "film-elsewhere" }, { playing: ownPlaying }],
    ["a film that nobody wants any more may still open", ownFile, { type: "refused", origin }, refusedFile],
    ["also a stream", coming({ ...ownTorrent.coming, choice }), { type: "refused", origin }, refusedTorrent],
    ["of which nothing is followed", refusedTorrent, torrent({ state: "loading", data: checking }), refusedTorrent],
    ["it finds its player closed", refusedTorrent, { type: "player-opened" }, closedPlayer],
    ["so does one that had it open", awaitedTorrent, { type: "refused", origin }, closedPlayer],
    ["but none that has yet to be asked for", waitingFile, { type: "refused", origin }, nothing],
    [
        "another device's goes on until it is stopped",
        coming({ choice }),
        { type: "refused", origin: elsewhere },
        coming({ choice }),
    ],
    ["a closed player opens for the next film", { ...ownTorrent, player: "closed" }, opened, awaitedTorrent],
    ["whoever wants it", closedPlayer, opened, nothing],
    ["and for what comes after an outage", closedPlayer, lost, nothing],
    [
        "a player stays open for the film that takes the place of its own",
        awaitedTorrent,
        { type: "start", kind: "debrid", origin, askedBy: "page" },
        { ...coming({ phase: "waiting", kind: "debrid", origin }), player: "left" },
    ],
    [
        "but waits for its own when that one is refused",
        { ...ownDebrid, player: "left" },
        { type: "over", origin },
        nothing,
    ],
    ["the player opens for it", ownTorrent, opened, awaitedTorrent],
    ["and it fails there", awaitedTorrent, { type: "player-failed" }, nothing],
    ["but not with the film before", ownTorrent, { type: "player-failed" }, ownTorrent],
    ["nor does that player wait for one that has yet to be asked for", waitingTorrent, opened, waitingTorrent],
    [
        "another device's takes its place",
        { ...coming({ kind: "torrent" }), ...playing },
        torrent({ state: "loaded" }),
        { playing: { phase: "playing", isOwn: false, origin: elsewhere } },
    ],
    ["it has begun", playing, torrent({ state: "started-playing" }), playing],
    [
        "its figures change",
        { ...ownTorrent, ...playing },
        torrent({ state: "status", data: { seeders: 4 } }),
        { ...ownTorrent, playing: { ...playing.playing, figures: { seeders: 4 } } },
    ],
    [
        "without another torrent, they are those of the one that comes",
        ownTorrent,
        torrent({ state: "status", data: figures }),
        { ...coming({ phase: "ready", kind: "torrent", origin }), playing: { ...ownPlaying, figures } },
    ],
    ["the next one stays when it is stopped", { ...ownTorrent, ...playing }, torrent({ state: "stopped" }), ownTorrent],
    [
        "nor does it end with one that was on its way",
        coming({ ...ownTorrent.coming, endsTorrent: true }),
        torrent({ state: "stopped" }),
        ownTorrent,
    ],
    ["and is stopped itself", readyTorrent, torrent({ state: "stopped" }), nothing],
    ["also on its way", ownTorrent, torrent({ state: "stopped" }), nothing],

    ["others' streams are unknown after an outage", { ...coming({ choice }), ...foreign }, lost, nothing],
    ["so is how far this page's film is", { ...ownDebrid, ...playing }, lost, { ...missedDebrid, ...unknownFigures }],
    [
        "one that is told of again goes on",
        missedDebrid,
        debrid("downloading"),
        coming({ kind: "debrid", origin, debrid: downloading }),
    ],
    ["or comes", missedDebrid, { type: "film", from: "debrid" }, { debrid: origin }],
    [
        "a torrent that tells figures may have been ready without being heard",
        missedTorrent,
        torrent({ state: "status", data: figures }),
        { ...missedTorrent, playing: { ...ownPlaying, figures } },
    ],

    ["it plays until it is stopped", { ...ownDebrid, ...playing }, torrent({ state: "stopped" }), ownDebrid],
])("%s", (_, records, event, expected) => {
    const followed = followStreams(records, event)
    expect(followed).toEqual(expected)
    if (expected.coming?.askedBy) expect(followed.coming?.origin).toBe(expected.coming.origin)
    if (expected.playing) expect(followed.playing?.origin).toBe(expected.playing.origin)
})
