import { expect, test } from "vitest"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import {
    type PendingVideo,
    reduceStreamRecords,
    type StreamEvent,
    type StreamOrigin,
    type StreamRecords,
} from "./stream-records"

const autoSelectStatus = { active: true, mediaTitle: "Lighthouse" }
const finished = { ...autoSelectStatus, active: false }
const checking = { state: "CHECKING_TORRENT" }
const downloading = { status: "downloading", message: "20%" }
const figures = { seeders: 3 }

/** Default origin in these tests: a video that another device requested. */
const elsewhere: StreamOrigin = {}
const earlier: StreamOrigin = {}
const origin: StreamOrigin = {}
const coming = (video: Partial<PendingVideo>): StreamRecords => ({
    coming: { phase: "asked", origin: elsewhere, requestedBy: video.origin && "page", ...video },
})
const playing = { playing: { phase: "playing" as const, isOwn: true, origin: earlier, figures, autoSelectStatus } }
const torrent = (message: TorrentstreamStateMessage): StreamEvent => ({ type: "torrentstream-state", payload: message })
const debrid = (status: string, torrentName?: string): StreamEvent => ({
    type: "debrid-stream-state",
    payload: { ...downloading, status, ...(torrentName && { torrentName }) },
})
const select = (payload: typeof autoSelectStatus): StreamEvent => ({ type: "stream-auto-select-status", payload })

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
    playing: { ...ownPlaying, autoSelectStatus: finished },
}
const awaitedTorrent: StreamRecords = { ...ownTorrent, player: "open" }
const refusedTorrent = coming({ phase: "refused", kind: "torrent", origin })
const closedPlayer: StreamRecords = { player: "closed" }
const leavingTorrent = {
    phase: "asked" as const,
    requestedBy: "page" as const,
    kind: "torrent" as const,
    origin,
    opensInOtherPlayer: true,
}
const waitingTorrent = coming({ phase: "waiting", kind: "torrent", origin })

test.each<[string, StreamRecords, StreamEvent, StreamRecords]>([
    [
        "a new request replaces the previous one, but not the playing torrent",
        { ...coming({ kind: "debrid", origin: earlier, debrid: downloading, autoSelectStatus }), ...playing },
        { type: "start", kind: "torrent", origin, requestedBy: "page" },
        { ...waitingTorrent, ...playing },
    ],
    ["marks a waiting video as requested once its request is sent", waitingTorrent, { type: "asked" }, ownTorrent],
    ["removes a video when it's over", ownTorrent, { type: "over", origin }, nothing],
    ["ignores the end of an earlier video", ownTorrent, { type: "over", origin: earlier }, ownTorrent],
    ["ignores the end of another device's video", ownTorrent, { type: "over", origin: elsewhere }, ownTorrent],
    [
        "shows a loading state if no event has arrived for a while",
        ownFile,
        { type: "silence" },
        coming({ kind: "file", origin, loading: { state: "LOADING" } }),
    ],

    [
        "records another device's torrent when it starts loading",
        nothing,
        torrent({ state: "loading", data: checking }),
        coming({ kind: "torrent", loading: checking }),
    ],
    [
        "records another device's debrid stream when it starts downloading",
        nothing,
        debrid("downloading"),
        coming({ kind: "debrid", debrid: downloading }),
    ],
    [
        "records another device's torrent selection before the type of stream is known",
        nothing,
        select(autoSelectStatus),
        coming({ autoSelectStatus }),
    ],
    [
        "sets the type of stream with the first event after the selection",
        coming({ autoSelectStatus }),
        debrid("downloading"),
        coming({ kind: "debrid", autoSelectStatus, debrid: downloading }),
    ],
    ["ignores the end of an unknown selection", nothing, select(finished), nothing],
    ["removes another device's selection when it ends", coming({ autoSelectStatus }), select(finished), nothing],
    ["ignores the end of the previous video's selection", ownTorrent, select(finished), ownTorrent],
    [
        "keeps the result of the selection with its video",
        coming({ kind: "torrent", origin, autoSelectStatus }),
        select(finished),
        coming({ kind: "torrent", origin, autoSelectStatus: finished }),
    ],

    [
        "ignores torrent events while a debrid stream is being prepared",
        ownDebrid,
        torrent({ state: "loading", data: checking }),
        ownDebrid,
    ],
    ["ignores a failed debrid stream while a torrent is being prepared", ownTorrent, debrid("failed"), ownTorrent],
    ["ignores a stopped torrent while a file is being prepared", ownFile, torrent({ state: "stopped" }), ownFile],
    ["ignores a torrent selection while a file is being prepared", ownFile, select(autoSelectStatus), ownFile],
    [
        "ignores torrent events before the request is sent",
        waitingTorrent,
        torrent({ state: "loading-failed" }),
        waitingTorrent,
    ],

    ["removes a torrent that fails to load", ownTorrent, torrent({ state: "loading-failed" }), nothing],
    [
        "marks a debrid stream as ready",
        coming({ kind: "debrid", origin, autoSelectStatus }),
        debrid("ready"),
        readyDebrid,
    ],
    ["removes another device's debrid stream when it's ready", coming({ kind: "debrid" }), debrid("ready"), nothing],
    ["removes a debrid stream that fails", ownDebrid, debrid("failed"), nothing],
    ["ignores the failure of another device's debrid stream", namedDebrid, debrid("failed", "Harbour"), namedDebrid],
    [
        "remembers a ready debrid stream when the player receives it",
        readyDebrid,
        { type: "video", from: "debrid" },
        { debrid: origin },
    ],
    [
        "remembers a debrid stream that the player receives before it's reported as ready",
        ownDebrid,
        { type: "video", from: "debrid" },
        { debrid: origin },
    ],
    [
        "keeps waiting for a debrid stream if the player receives a file",
        ownDebrid,
        { type: "video", from: "localfile" },
        ownDebrid,
    ],
    ["marks a file as ready when the server accepts its request", ownFile, { type: "answered", origin }, readyFile],
    ["removes a file when the player receives it", readyFile, { type: "video", from: "localfile" }, nothing],
    [
        "doesn't mark a torrent as ready when the server accepts its request",
        ownTorrent,
        { type: "answered", origin },
        ownTorrent,
    ],
    [
        "a loaded torrent replaces the playing one, and keeps the selection that led to it",
        { ...coming({ kind: "torrent", origin, autoSelectStatus: finished, loading: checking }), ...playing },
        torrent({ state: "loaded" }),
        readyTorrent,
    ],
    [
        "doesn't change a ready torrent that is reported as started",
        readyTorrent,
        torrent({ state: "started-playing" }),
        readyTorrent,
    ],
    [
        "treats a ready torrent as playing when the player receives it",
        readyTorrent,
        { type: "video", from: "torrent" },
        { playing: readyTorrent.playing },
    ],
    [
        "treats a torrent as playing that the player receives before it's reported as loaded",
        ownTorrent,
        { type: "video", from: "torrent" },
        { playing: ownPlaying },
    ],
    [
        "keeps waiting for a torrent if another player opens a video",
        readyTorrent,
        { type: "video-elsewhere" },
        readyTorrent,
    ],
    [
        "treats a torrent for another player as playing when that player opens a video",
        { coming: leavingTorrent },
        { type: "video-elsewhere" },
        { playing: ownPlaying },
    ],
    [
        "marks a file as cancelled instead of removing it, because it may still open",
        ownFile,
        { type: "refused", origin },
        refusedFile,
    ],
    [
        "marks a torrent as cancelled and removes its progress",
        coming({ ...ownTorrent.coming, autoSelectStatus }),
        { type: "refused", origin },
        refusedTorrent,
    ],
    [
        "ignores the progress of a cancelled torrent",
        refusedTorrent,
        torrent({ state: "loading", data: checking }),
        refusedTorrent,
    ],
    [
        "treats a player as closed that opens for a cancelled video",
        refusedTorrent,
        { type: "player-opened" },
        closedPlayer,
    ],
    [
        "treats a player as closed that is waiting for a cancelled video",
        awaitedTorrent,
        { type: "refused", origin },
        closedPlayer,
    ],
    ["removes a cancelled video whose request wasn't sent yet", waitingFile, { type: "refused", origin }, nothing],
    [
        "keeps another device's video when the user cancels it, because the server may not stop it",
        coming({ autoSelectStatus }),
        { type: "refused", origin: elsewhere },
        coming({ autoSelectStatus }),
    ],
    ["reopens a closed player for the next video", { ...ownTorrent, player: "closed" }, opened, awaitedTorrent],
    ["reopens a closed player for a video that this page didn't request", closedPlayer, opened, nothing],
    ["forgets after a connection loss that the player was closed", closedPlayer, lost, nothing],
    [
        "notes that the video that the player waits for was replaced",
        awaitedTorrent,
        { type: "start", kind: "debrid", origin, requestedBy: "page" },
        { ...coming({ phase: "waiting", kind: "debrid", origin }), player: "left" },
    ],
    [
        "the player waits for its previous video again if the one that replaced it is over",
        { ...ownDebrid, player: "left" },
        { type: "over", origin },
        nothing,
    ],
    ["opens the player for the requested video", ownTorrent, opened, awaitedTorrent],
    ["removes a video that fails in the player", awaitedTorrent, { type: "player-failed" }, nothing],
    [
        "keeps the requested video if the player fails before opening for it",
        ownTorrent,
        { type: "player-failed" },
        ownTorrent,
    ],
    ["doesn't open the player for a video whose request wasn't sent yet", waitingTorrent, opened, waitingTorrent],
    [
        "another device's loaded torrent replaces the playing one",
        { ...coming({ kind: "torrent" }), ...playing },
        torrent({ state: "loaded" }),
        { playing: { phase: "playing", isOwn: false, origin: elsewhere } },
    ],
    [
        "doesn't change a playing torrent that is reported as started",
        playing,
        torrent({ state: "started-playing" }),
        playing,
    ],
    [
        "updates the status of the playing torrent while the next one loads",
        { ...ownTorrent, ...playing },
        torrent({ state: "status", data: { seeders: 4 } }),
        { ...ownTorrent, playing: { ...playing.playing, figures: { seeders: 4 } } },
    ],
    [
        "treats a loading torrent as ready if a status arrives and no other torrent plays",
        ownTorrent,
        torrent({ state: "status", data: figures }),
        { ...coming({ phase: "ready", kind: "torrent", origin }), playing: { ...ownPlaying, figures } },
    ],
    [
        "keeps the next torrent when the playing one stops",
        { ...ownTorrent, ...playing },
        torrent({ state: "stopped" }),
        ownTorrent,
    ],
    [
        "keeps the next torrent when the loading one that it replaced stops",
        coming({ ...ownTorrent.coming, replacesTorrent: true }),
        torrent({ state: "stopped" }),
        ownTorrent,
    ],
    ["removes a ready torrent that stops", readyTorrent, torrent({ state: "stopped" }), nothing],
    ["removes a loading torrent that stops", ownTorrent, torrent({ state: "stopped" }), nothing],

    [
        "removes other devices' streams after a connection loss",
        { ...coming({ autoSelectStatus }), ...foreign },
        lost,
        nothing,
    ],
    [
        "marks this page's video as missed after a connection loss, and clears the playing torrent's status",
        { ...ownDebrid, ...playing },
        lost,
        { ...missedDebrid, ...unknownFigures },
    ],
    [
        "continues a missed stream when its next event arrives",
        missedDebrid,
        debrid("downloading"),
        coming({ kind: "debrid", origin, debrid: downloading }),
    ],
    [
        "remembers a missed stream when the player receives it",
        missedDebrid,
        { type: "video", from: "debrid" },
        { debrid: origin },
    ],
    [
        "keeps a torrent marked as missed if its status arrives, because it may have become ready unnoticed",
        missedTorrent,
        torrent({ state: "status", data: figures }),
        { ...missedTorrent, playing: { ...ownPlaying, figures } },
    ],

    [
        "removes only the playing torrent when it stops, not the debrid stream that is being prepared",
        { ...ownDebrid, ...playing },
        torrent({ state: "stopped" }),
        ownDebrid,
    ],
])("%s", (_, records, event, expected) => {
    const followed = reduceStreamRecords(records, event)
    expect(followed).toEqual(expected)
    if (expected.coming?.requestedBy) expect(followed.coming?.origin).toBe(expected.coming.origin)
    if (expected.playing) expect(followed.playing?.origin).toBe(expected.playing.origin)
})
