import { expect, test } from "vitest"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import {
    type PendingVideo,
    reduceStreamRecords,
    type StreamEvent,
    type StreamRecords,
    type VideoIdentity,
} from "./stream-records"

const autoSelectStatus = { active: true, mediaTitle: "Lighthouse" }
const finished = { ...autoSelectStatus, active: false }
const checking = { state: "CHECKING_TORRENT" }
const downloading = { status: "downloading", message: "20%" }
const figures = { seeders: 3 }

/** Identity of a video that another device requested. `pending` uses it by default. */
const elsewhere: VideoIdentity = {}
const earlier: VideoIdentity = {}
const identity: VideoIdentity = {}
const pending = (video: Partial<PendingVideo>): StreamRecords => ({
    pending: { phase: "requested", identity: elsewhere, requestedBy: video.identity && "page", ...video },
})
const playing = { playing: { phase: "playing" as const, isOwn: true, identity: earlier, figures, autoSelectStatus } }
const torrent = (message: TorrentstreamStateMessage): StreamEvent => ({ type: "torrentstream-state", payload: message })
const debrid = (status: string, torrentName?: string): StreamEvent => ({
    type: "debrid-stream-state",
    payload: { ...downloading, status, ...(torrentName && { torrentName }) },
})
const select = (payload: typeof autoSelectStatus): StreamEvent => ({ type: "stream-auto-select-status", payload })

const nothing: StreamRecords = {}
const ownTorrent = pending({ kind: "torrent", identity })
const ownDebrid = pending({ kind: "debrid", identity })
const namedDebrid = pending({ kind: "debrid", identity, debrid: { ...downloading, torrentName: "Lighthouse" } })
const ownFile = pending({ kind: "file", identity })
const readyFile = pending({ phase: "ready", kind: "file", identity })
const waitingFile = pending({ phase: "waiting", kind: "file", identity })
const cancelledFile = pending({ phase: "cancelled", kind: "file", identity })
const readyDebrid = pending({ phase: "ready", kind: "debrid", identity })
const lost: StreamEvent = { type: "connection-lost" }
const opened: StreamEvent = { type: "player-opened" }
const missedDebrid = pending({ phase: "missed", kind: "debrid", identity })
const missedTorrent = pending({ phase: "missed", kind: "torrent", identity })
const foreign = { playing: { phase: "playing" as const, isOwn: false, identity: elsewhere, figures } }
const unknownFigures = { playing: { ...playing.playing, figures: undefined } }
const ownPlaying = { phase: "playing" as const, isOwn: true, identity }
const readyTorrent = {
    ...pending({ phase: "ready", kind: "torrent", identity }),
    playing: { ...ownPlaying, autoSelectStatus: finished },
}
const awaitedTorrent: StreamRecords = { ...ownTorrent, player: "open" }
const cancelledTorrent = pending({ phase: "cancelled", kind: "torrent", identity })
const closedPlayer: StreamRecords = { player: "closed" }
const leavingTorrent = {
    phase: "requested" as const,
    requestedBy: "page" as const,
    kind: "torrent" as const,
    identity,
    opensInOtherPlayer: true,
}
const waitingTorrent = pending({ phase: "waiting", kind: "torrent", identity })

test.each<[string, StreamRecords, StreamEvent, StreamRecords]>([
    [
        "a new request replaces the previous one, but not the playing torrent",
        { ...pending({ kind: "debrid", identity: earlier, debrid: downloading, autoSelectStatus }), ...playing },
        { type: "start", kind: "torrent", identity, requestedBy: "page" },
        { ...waitingTorrent, ...playing },
    ],
    [
        "records that a new torrent replaces the one that is being prepared",
        pending({ kind: "torrent", identity: earlier }),
        { type: "start", kind: "torrent", identity, requestedBy: "page" },
        pending({ phase: "waiting", kind: "torrent", identity, replacesTorrent: true }),
    ],
    ["marks a waiting video as requested once its request is sent", waitingTorrent, { type: "requested" }, ownTorrent],
    ["removes a video when it's over", ownTorrent, { type: "over", identity }, nothing],
    ["ignores the end of an earlier video", ownTorrent, { type: "over", identity: earlier }, ownTorrent],
    ["ignores the end of another device's video", ownTorrent, { type: "over", identity: elsewhere }, ownTorrent],
    [
        "shows a loading state if no event has arrived for a while",
        ownFile,
        { type: "silence" },
        pending({ kind: "file", identity, loading: { state: "LOADING" } }),
    ],

    [
        "records another device's torrent when it starts loading",
        nothing,
        torrent({ state: "loading", data: checking }),
        pending({ kind: "torrent", loading: checking }),
    ],
    [
        "records another device's debrid stream when it starts downloading",
        nothing,
        debrid("downloading"),
        pending({ kind: "debrid", debrid: downloading }),
    ],
    [
        "records another device's torrent selection before the type of stream is known",
        nothing,
        select(autoSelectStatus),
        pending({ autoSelectStatus }),
    ],
    [
        "records the type of stream when the first event after the torrent selection arrives",
        pending({ autoSelectStatus }),
        debrid("downloading"),
        pending({ kind: "debrid", autoSelectStatus, debrid: downloading }),
    ],
    ["ignores the end of a torrent selection that wasn't recorded", nothing, select(finished), nothing],
    ["removes another device's selection when it ends", pending({ autoSelectStatus }), select(finished), nothing],
    ["ignores the end of the previous video's selection", ownTorrent, select(finished), ownTorrent],
    [
        "keeps the status of a video's selection after the selection has ended",
        pending({ kind: "torrent", identity, autoSelectStatus }),
        select(finished),
        pending({ kind: "torrent", identity, autoSelectStatus: finished }),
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
        pending({ kind: "debrid", identity, autoSelectStatus }),
        debrid("ready"),
        readyDebrid,
    ],
    ["removes another device's debrid stream when it's ready", pending({ kind: "debrid" }), debrid("ready"), nothing],
    ["removes a debrid stream that fails", ownDebrid, debrid("failed"), nothing],
    ["ignores the failure of another device's debrid stream", namedDebrid, debrid("failed", "Harbour"), namedDebrid],
    [
        "remembers a ready debrid stream when the player receives it",
        readyDebrid,
        { type: "video", from: "debrid" },
        { debrid: identity },
    ],
    [
        "remembers a debrid stream that the player receives before it's reported as ready",
        ownDebrid,
        { type: "video", from: "debrid" },
        { debrid: identity },
    ],
    [
        "keeps waiting for a debrid stream if the player receives a file",
        ownDebrid,
        { type: "video", from: "localfile" },
        ownDebrid,
    ],
    ["marks a file as ready when the server accepts its request", ownFile, { type: "accepted", identity }, readyFile],
    ["removes a file when the player receives it", readyFile, { type: "video", from: "localfile" }, nothing],
    [
        "doesn't mark a torrent as ready when the server accepts its request",
        ownTorrent,
        { type: "accepted", identity },
        ownTorrent,
    ],
    [
        "a loaded torrent replaces the playing one, and keeps the status of its selection",
        { ...pending({ kind: "torrent", identity, autoSelectStatus: finished, loading: checking }), ...playing },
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
        "treats a torrent as playing if the player receives it before it's reported as loaded",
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
        { pending: leavingTorrent },
        { type: "video-elsewhere" },
        { playing: ownPlaying },
    ],
    [
        "marks a file as cancelled instead of removing it, because it may still open",
        ownFile,
        { type: "cancelled", identity },
        cancelledFile,
    ],
    [
        "marks a torrent as cancelled and removes its progress",
        pending({ ...ownTorrent.pending, autoSelectStatus }),
        { type: "cancelled", identity },
        cancelledTorrent,
    ],
    [
        "ignores the progress of a cancelled torrent",
        cancelledTorrent,
        torrent({ state: "loading", data: checking }),
        cancelledTorrent,
    ],
    [
        "marks the player as closed if it opens for a cancelled video",
        cancelledTorrent,
        { type: "player-opened" },
        closedPlayer,
    ],
    [
        "marks the player as closed if the user cancels the video that it waits for",
        awaitedTorrent,
        { type: "cancelled", identity },
        closedPlayer,
    ],
    ["removes a cancelled video whose request wasn't sent yet", waitingFile, { type: "cancelled", identity }, nothing],
    [
        "keeps another device's video when the user cancels it, because the server may not stop it",
        pending({ autoSelectStatus }),
        { type: "cancelled", identity: elsewhere },
        pending({ autoSelectStatus }),
    ],
    ["reopens a closed player for the next video", { ...ownTorrent, player: "closed" }, opened, awaitedTorrent],
    ["reopens a closed player for a video that this page didn't request", closedPlayer, opened, nothing],
    ["forgets after a connection loss that the player was closed", closedPlayer, lost, nothing],
    [
        "records that another request has replaced the stream for which the player waits",
        awaitedTorrent,
        { type: "start", kind: "debrid", identity, requestedBy: "page" },
        { ...pending({ phase: "waiting", kind: "debrid", identity }), player: "replaced" },
    ],
    [
        "when the new video is over, forgets that it replaced the player's stream",
        { ...ownDebrid, player: "replaced" },
        { type: "over", identity },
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
        { ...pending({ kind: "torrent" }), ...playing },
        torrent({ state: "loaded" }),
        { playing: { phase: "playing", isOwn: false, identity: elsewhere } },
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
        { ...pending({ phase: "ready", kind: "torrent", identity }), playing: { ...ownPlaying, figures } },
    ],
    [
        "keeps the next torrent when the playing one stops",
        { ...ownTorrent, ...playing },
        torrent({ state: "stopped" }),
        ownTorrent,
    ],
    [
        "keeps a loading torrent when the server stops the one that it replaced",
        pending({ ...ownTorrent.pending, replacesTorrent: true }),
        torrent({ state: "stopped" }),
        ownTorrent,
    ],
    ["removes a ready torrent that stops", readyTorrent, torrent({ state: "stopped" }), nothing],
    ["removes a loading torrent that stops", ownTorrent, torrent({ state: "stopped" }), nothing],

    [
        "removes other devices' streams after a connection loss",
        { ...pending({ autoSelectStatus }), ...foreign },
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
        pending({ kind: "debrid", identity, debrid: downloading }),
    ],
    [
        "remembers a missed stream when the player receives it",
        missedDebrid,
        { type: "video", from: "debrid" },
        { debrid: identity },
    ],
    [
        "keeps a torrent marked as missed when its status arrives, because the event that opens the player may have been missed",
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
    if (expected.pending?.requestedBy) expect(followed.pending?.identity).toBe(expected.pending.identity)
    if (expected.playing) expect(followed.playing?.identity).toBe(expected.playing.identity)
})
