import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import { toast } from "@/core/browser/toast"
import type {
    MpvCoreEvent,
    MpvCoreEventPayload,
    MpvCoreEventType,
    MpvCoreStatus,
} from "@/core/records/mpv-core-messages"
import type { MpvCorePlaybackInfo, PlaybackStart } from "@/core/records/playback-info"
import { clientIdAtom } from "@/core/socket/socket-state"
import {
    type MpvCoreState,
    mpvCoreBufferingAtom,
    mpvCoreCacheStateAtom,
    mpvCoreDurationAtom,
    mpvCoreFrameDropsAtom,
    mpvCorePausedAtom,
    mpvCorePipAtom,
    mpvCorePositionAtom,
    mpvCoreSkipDataAtom,
    mpvCoreStateAtom,
    mpvCoreTracksAtom,
} from "@/core/state/mpv-core"
import {
    mpvCoreAutoPlayAtom,
    mpvCoreMutedAtom,
    mpvCorePlaybackRateAtom,
    mpvCoreSettingsAtom,
    mpvCoreVolumeAtom,
} from "@/core/state/mpv-core-settings"
import { videoCoreBufferedAtom, videoCoreSkipTargetAtom } from "@/core/state/video-core-ui"
import type { EpisodeNavigation } from "@/playback/navigation/use-video-core-playlist"
import {
    isPlayerClosedByUserAtom,
    isVideoRequestedFromPageAtom,
    streamRecordsAtom,
} from "@/playback/streams/stream-state"
import { isVideoUnattended, notePlaybackRequested } from "@/playback/streams/video-attendance"
import { inSightDataAtom, inSightOpenAtom } from "@/player/state/in-sight"
import { ENDING_STREAM } from "@/player/state/native-player-state"
import { showOverlayFeedbackAtom } from "@/player/state/overlay-feedback"
import { resolveStreamAddress } from "@/player/stream/stream-address"
import { toFiniteOrNull } from "../engine/mpv-values"
import { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { normalizeChapterList } from "./engine-chapters"
import { followEngine } from "./engine-reports"
import { prepareEngine } from "./engine-setup"
import { awaitOpenedFile, explainUnopenedFile } from "./file-opening"
import { engineChaptersAtom, engineDiagnosticsAtom, nativeEngineAtom, selectedVideoSourceAtom } from "./playback-values"
import { PlayingVideo, type VideoFile } from "./playing-video"
import { applyShaderSettings } from "./shaders"
import { applyMpvSubtitleSettings } from "./subtitle-style"
import { choosePreferredTracks } from "./track-choice"
import type { Store } from "./watch-atoms"

const log = createLogger("MPV CORE")

/** Time in ms between stopping playback and closing the player. */
const CLOSING_TIME = 700

const CLOSED_BY_USER = "user terminated player"

const MAX_RETRIES = 2

/** Parts of error messages after which playback is retried with a new engine. */
const TEMPORARY_FAILURES = [
    "player is not registered for this renderer",
    "native player must be attached before playback commands",
    "video presenter did not attach before playback commands",
]

/** Controls playback in the native player, including the lifetimes of the engine and the current video. */
export class NativePlayback {
    video: PlayingVideo | null = null
    /** Plays other episodes. Undefined until the player has mounted. */
    navigation: Pick<EpisodeNavigation, "playEpisode" | "handleVideoEnd"> | undefined
    /** Cancels the video that is being prepared for this player. Called by `dismiss`. */
    cancelVideoOnClose: (() => void) | undefined

    private engine: Promise<MpvVortaPlayer> | undefined
    private generation = 0
    private closingTimer: ReturnType<typeof setTimeout> | undefined

    constructor(
        readonly store: Store,
        private readonly sendToServer: (event: MpvCoreEvent) => void,
    ) {}

    get isOpen(): boolean {
        return this.store.get(mpvCoreStateAtom).active
    }

    /** Opens the player with a loading message, before the stream arrives. */
    open(loadingState: string): void {
        const miniPlayer = this.staysSmall()
        this.store.set(streamRecordsAtom, { type: "player-opened" })
        if (this.store.get(isPlayerClosedByUserAtom)) {
            this.terminate(CLOSED_BY_USER)
            return
        }
        this.cancelClosing()
        this.resetPlayback()
        void this.stopEngine()
        this.updateState({ active: true, miniPlayer, loadingState, playbackInfo: null, playbackError: null })
        // Create the engine now, so that it is ready when the stream arrives. Errors are reported when the video loads.
        this.getEngine().catch(() => {})
    }

    watch(playbackInfo: MpvCorePlaybackInfo): void {
        if (this.store.get(isPlayerClosedByUserAtom)) {
            this.sendTerminated(playbackInfo, CLOSED_BY_USER)
            return
        }
        const { playbackInfo: before, playbackError } = this.store.get(mpvCoreStateAtom)
        const isPlaying = !!before && before.id === playbackInfo.id && playbackError === null
        const miniPlayer = this.staysSmall()
        if (before?.id !== playbackInfo.id) {
            this.store.set(streamRecordsAtom, { type: "video", from: playbackInfo.playbackType })
        }
        this.cancelClosing()
        this.updateState({ active: true, miniPlayer, playbackInfo, playbackError: null })
        if (isPlaying) return
        this.updateState({ loadingState: "Loading..." })
        void this.load(playbackInfo)
    }

    /** Rejects a video that arrives while a page has its own player open, for example for an online stream. */
    refuse(playbackInfo: MpvCorePlaybackInfo): void {
        this.store.set(streamRecordsAtom, { type: "video", from: playbackInfo.playbackType })
        this.sendTerminated(playbackInfo, CLOSED_BY_USER)
    }

    /** Stops playback, sends the reason to the server and closes the player. */
    terminate(reason?: string): void {
        if (!this.isOpen || this.closingTimer !== undefined) return
        const { playbackInfo } = this.store.get(mpvCoreStateAtom)
        const status = this.getStatus()
        this.resetPlayback()
        void this.leavePip()
        void this.stopEngine()
        this.sendEvent("status", status)
        this.sendTerminated(playbackInfo, reason)
        this.updateState({
            miniPlayer: true,
            loadingState: ENDING_STREAM,
            playbackInfo: null,
            playbackError: null,
        })
        this.closingTimer = setTimeout(() => this.close(), CLOSING_TIME)
    }

    /** Like `terminate`, but also cancels a video that is still being prepared. */
    dismiss(reason = CLOSED_BY_USER): void {
        this.cancelVideoOnClose?.()
        this.terminate(reason)
    }

    /** Closes the player and destroys the engine immediately. */
    close(): void {
        this.cancelClosing()
        this.resetPlayback()
        this.dropEngine()
        this.updateState({ active: false, loadingState: null })
    }

    /** Stops the video and shows the error instead. Keeps the last position, which status events still report. */
    fail(playbackError: string): void {
        if (this.closingTimer !== undefined) return
        log.error("Playback has failed:", playbackError)
        this.discardVideo()
        this.dropEngine()
        this.store.set(mpvCorePausedAtom, true)
        this.store.set(mpvCoreBufferingAtom, false)
        this.updateState({ playbackError, loadingState: null })
    }

    /** Like `fail`, but also reports the error to the server. */
    reportFailure(error: string): void {
        this.sendEvent("player-error", { error })
        this.fail(error)
    }

    /** Switches to another quality at the current position, or back to the previous quality if that fails. */
    async switchVideoSource(index: number): Promise<void> {
        const { video, store } = this
        const address = video?.info.videoSources?.find((source) => (source.index ?? 0) === index)?.url
        if (!video?.file || !address) return
        const before = video.file
        const start = video.isSettled
            ? { currentTime: video.position, paused: store.get(mpvCorePausedAtom) }
            : video.start
        try {
            await this.changeFile(video, { address, source: index }, start)
        } catch (error) {
            toast.error(`This quality can't be played: ${getErrorText(error)}`)
            await this.changeFile(video, before, video.start).catch((failure) =>
                this.reportFailure(getErrorText(failure)),
            )
        }
    }

    /** Shows a message over the video for `duration` ms, or for the default time. */
    showMessage(message: string, duration?: number): void {
        this.store.set(showOverlayFeedbackAtom, { message, duration })
    }

    setMiniPlayer(miniPlayer: boolean): void {
        if (this.store.get(mpvCoreStateAtom).miniPlayer !== miniPlayer) this.updateState({ miniPlayer })
    }

    /** Also determines whether a video that is still loading starts paused. */
    setPaused(isPaused: boolean): void {
        const { video } = this
        if (!video) return
        if (!isPaused) notePlaybackRequested()
        if (!video.isSettled) video.start = { ...video.start, paused: isPaused }
        this.sendToEngine((engine) => engine.setPaused(isPaused))
    }

    /** Updates the position immediately, so that the next relative seek starts from the target. */
    async seekTo(seconds: number): Promise<void> {
        const { video, store } = this
        const engine = store.get(nativeEngineAtom)
        if (!video || !engine) return
        const target = Math.min(Math.max(seconds, 0), store.get(mpvCoreDurationAtom) || seconds)
        this.setPosition(video, target)
        video.seeks++
        await engine.seek(target).catch((error: unknown) => log.warn("The engine rejected a seek", error))
        video.seeks--
    }

    seekBy(seconds: number): void {
        void this.seekTo((this.video?.position ?? 0) + seconds)
    }

    setVolume(volume: number, unmutes = volume > 0): void {
        this.store.set(mpvCoreVolumeAtom, volume)
        this.sendToEngine((engine) => engine.setVolume(volume * 100))
        if (unmutes && this.store.get(mpvCoreMutedAtom)) this.setMuted(false)
    }

    setMuted(isMuted: boolean): void {
        this.store.set(mpvCoreMutedAtom, isMuted)
        this.sendToEngine((engine) => engine.setMute(isMuted))
    }

    changeSpeed(rate: number): void {
        this.store.set(mpvCorePlaybackRateAtom, rate)
        this.sendToEngine((engine) => engine.setSpeed(rate))
        this.showMessage(`Speed: ${rate.toFixed(2)}x`)
    }

    notePip(isPip: boolean): void {
        if (this.store.get(mpvCorePipAtom) === isPip) return
        this.store.set(mpvCorePipAtom, isPip)
        this.sendEvent("pip-changed", { pip: isPip })
    }

    async leavePip(): Promise<void> {
        if (!this.store.get(mpvCorePipAtom)) return
        await this.store
            .get(nativeEngineAtom)
            ?.exitPip()
            .catch((error: unknown) => log.error("Failed to close PiP:", error))
    }

    /** Sends a command to the engine, if there is one. Failures are only logged. */
    sendToEngine(command: (engine: MpvVortaPlayer) => Promise<unknown>): void {
        const engine = this.store.get(nativeEngineAtom)
        if (engine) command(engine).catch((error: unknown) => log.warn("The engine rejected a command", error))
    }

    getStatus(): MpvCoreStatus {
        const { store } = this
        return {
            id: store.get(mpvCoreStateAtom).playbackInfo?.id ?? "",
            clientId: store.get(clientIdAtom) ?? "",
            currentTime: store.get(mpvCorePositionAtom),
            duration: store.get(mpvCoreDurationAtom),
            paused: store.get(mpvCorePausedAtom),
        }
    }

    sendEvent<Type extends MpvCoreEventType>(type: Type, payload: MpvCoreEventPayload<Type>): void {
        const clientId = this.store.get(clientIdAtom) ?? ""
        this.sendToServer({ clientId, type, payload } as MpvCoreEvent)
    }

    private sendTerminated(playbackInfo: MpvCorePlaybackInfo | null, reason?: string): void {
        const clientId = this.store.get(clientIdAtom) ?? ""
        const { id, playbackType } = playbackInfo ?? {}
        this.sendEvent("terminated", { id: id ?? "", clientId, playbackType: playbackType ?? "", reason })
    }

    private setPosition(video: PlayingVideo, position: number): void {
        video.goTo(position)
        this.store.set(mpvCorePositionAtom, position)
    }

    private async load(info: MpvCorePlaybackInfo): Promise<void> {
        // If there is no previous video, keep the skip data and characters, because the server may have sent them in
        // advance for the new video.
        if (this.video) this.discardVideo()
        this.clearValues()
        const { store } = this
        const { currentTime, paused } = info.initialState ?? {}
        const video = new PlayingVideo(info, { currentTime, paused: paused || !store.get(mpvCoreAutoPlayAtom) })
        const { signal } = video
        this.video = video
        this.setPosition(video, currentTime ?? 0)
        const source = info.selectedVideoSource ?? null
        store.set(selectedVideoSourceAtom, source)
        for (let retries = 0; ; retries++) {
            try {
                await this.playFile(video, { address: info.playbackUri ?? "", source })
                return
            } catch (error) {
                if (signal.aborted) return
                const text = getErrorText(error)
                if (retries === MAX_RETRIES || !TEMPORARY_FAILURES.some((failure) => text.includes(failure))) {
                    this.reportFailure(text)
                    return
                }
                log.warn("Startup error encountered, attempting retry:", text, retries + 1)
                this.dropEngine()
            }
        }
    }

    /** Loads another file of the video. Ignores failures if the video has since been closed or changed again. */
    private async changeFile(video: PlayingVideo, file: VideoFile, start: PlaybackStart): Promise<void> {
        video.restart(start)
        const { signal } = video
        this.store.set(selectedVideoSourceAtom, file.source)
        try {
            await this.playFile(video, file)
        } catch (error) {
            if (!signal.aborted) throw error
        }
    }

    /** Plays a file of the video as described by `video.start`. Rejects with the reason if the file can't be played. */
    private async playFile(video: PlayingVideo, file: VideoFile): Promise<void> {
        const { signal } = video
        this.store.set(mpvCoreBufferingAtom, true)
        const engine = await this.getEngine()
        signal.throwIfAborted()
        await engine.awaitPresentationReady()
        signal.throwIfAborted()
        await engine.stop().catch(() => {})
        signal.throwIfAborted()

        const address = resolveStreamAddress(file.address)
        log.info("Loading new video source: Playback ID =", video.info.id, redactSecrets(address))
        const opened = awaitOpenedFile(engine, signal, () => {
            video.phase = "settling"
        })
        // Avoids an unhandled rejection, because `opened` may fail before it is awaited.
        opened.catch(() => {})
        await engine.load(address)
        signal.throwIfAborted()
        if (!video.file) {
            const { id, clientId } = this.getStatus()
            this.sendEvent("playback-loaded", { id, clientId })
        }
        await this.applySettings(engine)
        signal.throwIfAborted()
        // The engine is still paused if the previous video was paused or reached its end.
        await engine.setPaused(this.beginsPaused(video))
        try {
            await opened
        } catch (error) {
            throw signal.aborted ? error : new Error(await explainUnopenedFile(error, address))
        }
        video.file = file
        await this.settle(video, engine)
    }

    /** Applies the user's settings and the start position once the file is open, then shows the controls. */
    private async settle(video: PlayingVideo, engine: MpvVortaPlayer): Promise<void> {
        const { store } = this
        const { signal, start } = video
        const read = (name: string) => engine.getProperty(name).catch(() => null)
        const [duration, position, tracks, chapters] = await Promise.all([
            read("duration"),
            read("time-pos"),
            engine.getTracks().catch(() => []),
            read("chapter-list"),
        ])
        signal.throwIfAborted()
        store.set(mpvCoreDurationAtom, toFiniteOrNull(duration) ?? 0)
        store.set(mpvCoreTracksAtom, tracks)
        store.set(engineChaptersAtom, normalizeChapterList(chapters))

        video.hasChosenTracks = false
        await choosePreferredTracks(engine, video, store)
        signal.throwIfAborted()
        if (!start.currentTime) this.setPosition(video, toFiniteOrNull(position) ?? 0)
        await Promise.allSettled([start.currentTime && this.seekTo(start.currentTime), this.applySettings(engine)])
        // Decide again whether to start paused, because the user may have hidden or reopened the window since.
        await engine.setPaused(this.beginsPaused(video))
        signal.throwIfAborted()
        video.settle()
        this.updateState({ loadingState: null })
        this.sendEvent("loaded-metadata", this.getStatus())
    }

    /**
     * True if `start` requests a paused video, or if nobody seems to be watching or listening. In a watch party or in
     * picture-in-picture, only `start` counts.
     */
    private beginsPaused({ start, info }: PlayingVideo): boolean {
        if (start.paused) return true
        return !info.isCovenaWatchParty && !this.store.get(mpvCorePipAtom) && isVideoUnattended()
    }

    private async applySettings(engine: MpvVortaPlayer): Promise<void> {
        const { store } = this
        await Promise.all([
            engine.setVolume(store.get(mpvCoreVolumeAtom) * 100),
            engine.setMute(store.get(mpvCoreMutedAtom)),
            engine.setSpeed(store.get(mpvCorePlaybackRateAtom)),
            applyMpvSubtitleSettings(engine, store.get(mpvCoreSettingsAtom)),
            applyShaderSettings(engine, store),
        ])
    }

    private getEngine(): Promise<MpvVortaPlayer> {
        if (this.engine) return this.engine
        const created = this.createEngine()
        this.engine = created
        created.then(
            (engine) => {
                if (this.engine !== created) return
                followEngine(engine, this)
                this.store.set(nativeEngineAtom, engine)
            },
            // Callers that await the engine handle the error.
            () => {},
        )
        return created
    }

    private async createEngine(): Promise<MpvVortaPlayer> {
        const playerId = `tovarin-mpv-core-active-${this.generation}`
        const mpv = await prepareEngine(this.store.get(mpvCoreSettingsAtom))
        return new MpvVortaPlayer({ playerId, mpv, needsPresenter: true })
    }

    /** Destroys the engine. The next video gets a new one. */
    private dropEngine(): void {
        const { engine } = this
        this.engine = undefined
        this.generation++
        this.store.set(nativeEngineAtom, null)
        this.notePip(false)
        engine?.then((dropped) => dropped.destroy()).catch(() => {})
    }

    private async stopEngine(): Promise<void> {
        await this.store
            .get(nativeEngineAtom)
            ?.stop()
            .catch(() => {})
    }

    /** Whether the next video stays in the mini-player. Videos that the user starts from a page open at full size. */
    private staysSmall(): boolean {
        const { store } = this
        const isKept = this.isOpen && this.closingTimer === undefined && !store.get(isVideoRequestedFromPageAtom)
        return isKept && store.get(mpvCoreStateAtom).miniPlayer
    }

    private discardVideo(): void {
        this.video?.abort()
        this.video = null
        this.store.set(mpvCoreSkipDataAtom, null)
        this.store.set(inSightDataAtom, null)
    }

    private resetPlayback(): void {
        this.discardVideo()
        this.clearValues()
    }

    private clearValues(): void {
        const { store } = this
        store.set(inSightOpenAtom, false)
        store.set(mpvCoreBufferingAtom, false)
        store.set(mpvCorePositionAtom, 0)
        store.set(mpvCoreDurationAtom, 0)
        store.set(videoCoreBufferedAtom, null)
        store.set(mpvCoreTracksAtom, [])
        store.set(engineChaptersAtom, [])
        store.set(videoCoreSkipTargetAtom, null)
        store.set(engineDiagnosticsAtom, {})
        store.set(mpvCoreFrameDropsAtom, {})
        store.set(mpvCoreCacheStateAtom, null)
    }

    private cancelClosing(): void {
        clearTimeout(this.closingTimer)
        this.closingTimer = undefined
    }

    private updateState(change: Partial<MpvCoreState>): void {
        this.store.set(mpvCoreStateAtom, (state) => {
            Object.assign(state, change)
        })
    }
}
