import type { MpvCoreCommand, MpvCoreExternalSubtitle } from "@/core/records/mpv-core-messages"
import { mpvCoreSkipDataAtom, mpvCoreTracksAtom } from "@/core/state/mpv-core"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { detectSubtitleFormat, isSubtitleFileName } from "@/player/logic/subtitle-format"
import { inSightDataAtom } from "@/player/state/in-sight"
import { resolveStreamAddress } from "@/player/stream/stream-address"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import type { NativePlayback } from "./native-playback"
import { togglePip } from "./picture-in-picture"
import type { Store } from "./watch-atoms"
import { toggleFullscreen } from "./window-fullscreen"

/** Default duration of server messages in ms. They're shown longer than usual, so that there's time to read them. */
const MESSAGE_TIME = 2200

type Commands = {
    [Command in MpvCoreCommand as Command["type"]]: (playback: NativePlayback, payload: Command["payload"]) => void
}

const COMMANDS: Commands = {
    "open-and-await": (playback, text) => playback.open(text || "Preparing stream..."),
    "abort-open": (playback, reason) => {
        playback.store.set(streamRecordsAtom, { type: "player-failed" })
        if (reason) playback.fail(reason)
        else playback.terminate("open aborted")
    },
    watch: (playback, info) => {
        if (info) playback.watch(info)
    },
    "stream-error": (playback, payload) => {
        playback.store.set(streamRecordsAtom, { type: "player-failed" })
        playback.fail(payload?.error || "Stream error")
    },
    pause: (playback) => playback.setPaused(true),
    resume: (playback) => playback.setPaused(false),
    seek: (playback, seconds) => seek(playback, seconds, (time) => playback.seekBy(time)),
    "seek-to": (playback, seconds) => seek(playback, seconds, (time) => void playback.seekTo(time)),
    terminate: (playback) => playback.terminate("server termination"),
    "set-fullscreen": (playback, isFullscreen) => toggleFullscreen(playback, !!isFullscreen),
    "set-pip": (playback, isPip) => void togglePip(playback, !!isPip),
    "set-audio-track": (playback, id) => {
        if (id !== undefined) sendWhenSettled(playback, (engine) => engine.selectTrack("audio", id))
    },
    "set-subtitle-track": (playback, id) => {
        if (id !== undefined) sendWhenSettled(playback, (engine) => engine.selectTrack("subtitle", id))
    },
    "add-subtitle-track": (playback, subtitle) => {
        if (subtitle) sendWhenSettled(playback, (engine) => addExternalSubtitle(engine, playback.store, subtitle))
    },
    "show-message": (playback, payload) =>
        playback.showMessage(payload?.message ?? "", payload?.duration ?? MESSAGE_TIME),
    "get-status": (playback) => playback.sendEvent("status", playback.getStatus()),
    // MpvCore doesn't report its playlist.
    "get-playlist": (playback) => playback.sendEvent("playlist-state", { playlist: null }),
    "get-skip-data": (playback) =>
        playback.sendEvent("skip-data", { skipData: playback.store.get(mpvCoreSkipDataAtom) }),
    "set-skip-data": (playback, skipData) => playback.store.set(mpvCoreSkipDataAtom, skipData ?? null),
    "play-playlist-episode": (playback, episode) => {
        if (episode) playback.navigation?.playEpisode(episode)
    },
    "in-sight-data": (playback, data) => playback.store.set(inSightDataAtom, data ?? null),
}

/** Runs a command from the server. While the player is closed, only commands that open a stream have an effect. */
export function obeyCommand(playback: NativePlayback, { type, payload }: MpvCoreCommand): void {
    const isOpening = type === "open-and-await" || type === "watch"
    if (!Object.hasOwn(COMMANDS, type) || !(isOpening || playback.isOpen)) return
    const obey = COMMANDS[type] as (playback: NativePlayback, payload: unknown) => void
    obey(playback, payload)
}

/** Calls `act` once the current video has loaded, unless the video is closed first. */
function whenSettled({ video }: NativePlayback, act: () => void): void {
    void video?.settled.then(() => {
        if (!video.signal.aborted) act()
    })
}

function sendWhenSettled(playback: NativePlayback, command: (engine: MpvVortaPlayer) => Promise<unknown>): void {
    whenSettled(playback, () => playback.sendToEngine(command))
}

function seek(playback: NativePlayback, seconds: number | string | undefined, go: (time: number) => void): void {
    const time = Number(seconds ?? Number.NaN)
    if (Number.isFinite(time)) whenSettled(playback, () => go(time))
}

/** Adds a subtitle track without selecting it. */
async function addExternalSubtitle(
    engine: MpvVortaPlayer,
    store: Store,
    subtitle: MpvCoreExternalSubtitle,
): Promise<void> {
    const address = resolveStreamAddress(subtitle.uri || subtitle.sourceUrl || "")
    const source = address || (await storeSubtitles(subtitle))
    if (!source) return
    const title = subtitle.label || "External subtitle"
    await engine.runCommand("sub-add", source, "auto", title, subtitle.language || "und")
    store.set(mpvCoreTracksAtom, await engine.getTracks())
}

async function storeSubtitles({ content, label, index }: MpvCoreExternalSubtitle): Promise<string | undefined> {
    if (!content) return undefined
    const name = label || `subtitle-${index ?? 0}.srt`
    const format = detectSubtitleFormat(content)
    // `createTempSubtitle` requires the extension of a subtitle format, which a label such as "English" lacks.
    const fileName = isSubtitleFileName(name) ? name : `${name}.${format === "unknown" ? "srt" : format}`
    return window.desktopBridge?.mpvCore?.createTempSubtitle(fileName, content)
}
