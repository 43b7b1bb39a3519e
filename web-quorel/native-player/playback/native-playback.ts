import { createContext, useContext } from "react"
import { blankSecrets } from "@/core/browser/blank-secrets"
import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import type {
    MpvCoreEvent,
    MpvCoreEventPayload,
    MpvCoreEventType,
    MpvCoreStatus,
} from "@/core/records/mpv-core-messages"
import type { MpvCorePlaybackInfo } from "@/core/records/playback-info"
import { clientIdAtom } from "@/core/socket/socket-state"
import {
    type MpvCoreState,
    mpvCoreBufferedEndAtom,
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
import { videoCoreSkipTargetAtom } from "@/core/state/video-core-ui"
import type { EpisodeNavigation } from "@/playback/navigation/use-video-core-playlist"
import { inSightDataAtom, inSightOpenAtom } from "@/player/state/in-sight"
import { showOverlayFeedbackAtom } from "@/player/state/overlay-feedback"
import { resolveStreamAddress } from "@/player/stream/stream-address"
import { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { normalizeChapterList } from "./engine-chapters"
import { followEngine } from "./engine-reports"
import { prepareEngine } from "./engine-setup"
import { Film } from "./film"
import { engineChaptersAtom, engineDiagnosticsAtom, nativeEngineAtom, selectedVideoSourceAtom } from "./playback-values"
import { applyShaderSettings } from "./shaders"
import { applyMpvSubtitleSettings } from "./subtitle-style"
import { choosePreferredTracks } from "./track-choice"
import type { Store } from "./watch-atoms"

const log = createLogger("MPV CORE")

/** The last picture stays that long. */
const CLOSING_TIME = 700

const MOST_RETRIES = 2

/** An engine and its place in the page can miss each other. A new engine helps. */
const PASSING_FAILURES = [
    "player is not registered for this renderer",
    "native player must be attached before playback commands",
    "video presenter did not attach before playback commands",
]

/** What plays in the native player: the engine's life, the film's, and what can be asked of them. */
export class NativePlayback {
    film: Film | null = null
    /** The way to the episodes around the one that plays. */
    navigation: Pick<EpisodeNavigation, "playEpisode" | "followFilm"> | undefined

    private engine: Promise<MpvVortaPlayer> | undefined
    private generation = 0
    private seeks = 0
    private closingTimer: ReturnType<typeof setTimeout> | undefined

    constructor(
        readonly store: Store,
        private readonly sendToServer: (event: MpvCoreEvent) => void,
    ) {}

    get isSeeking(): boolean {
        return this.seeks > 0
    }

    get isOpen(): boolean {
        return this.store.get(mpvCoreStateAtom).active
    }

    /** Shows that a stream is on its way. */
    open(loadingState: string): void {
        this.prepare()
        this.leaveFilm()
        void this.stopEngine()
        this.updateState({ active: true, miniPlayer: false, loadingState, playbackInfo: null, playbackError: null })
        // It is there when the stream is. Whether it could be made is told then, too.
        this.getEngine().catch(() => {})
    }

    watch(playbackInfo: MpvCorePlaybackInfo): void {
        const { playbackInfo: before, playbackError } = this.store.get(mpvCoreStateAtom)
        const isPlaying = !!before && before.id === playbackInfo.id && playbackError === null
        this.prepare()
        this.updateState({ active: true, miniPlayer: false, playbackInfo, playbackError: null })
        if (isPlaying) return
        this.updateState({ loadingState: "Loading..." })
        void this.load(playbackInfo)
    }

    /** Ends playback, tells the server why, and closes the player. */
    terminate(reason?: string): void {
        if (!this.isOpen || this.closingTimer !== undefined) return
        const { id = "", playbackType } = this.store.get(mpvCoreStateAtom).playbackInfo ?? {}
        const status = this.getStatus()
        this.leaveFilm()
        void this.leavePip()
        void this.stopEngine()
        this.sendEvent("status", status)
        const { clientId } = status
        this.sendEvent("terminated", { id: id ?? "", clientId, playbackType: playbackType ?? "", reason })
        this.updateState({
            miniPlayer: true,
            loadingState: "Ending stream...",
            playbackInfo: null,
            playbackError: null,
        })
        this.closingTimer = setTimeout(() => this.close(), CLOSING_TIME)
    }

    /** Lets go of everything at once. */
    close(): void {
        this.cancelClosing()
        this.leaveFilm()
        this.dropEngine()
        this.generation = 0
        this.updateState({ active: false, loadingState: null })
    }

    /** Shows in the film's place why there is none. */
    showError(playbackError: string): void {
        void this.leavePip()
        this.store.set(mpvCoreBufferingAtom, false)
        this.updateState({ playbackError, loadingState: null })
    }

    async switchVideoSource(index: number): Promise<void> {
        const { film, store } = this
        const engine = store.get(nativeEngineAtom)
        const url = film?.info.videoSources?.find((source) => source.index === index)?.url
        if (!film || !engine || !url) return
        const currentTime = film.isSettled ? store.get(mpvCorePositionAtom) : film.start.currentTime
        const paused = store.get(mpvCorePausedAtom)
        const before = store.get(selectedVideoSourceAtom)
        film.restart({ currentTime, paused })
        store.set(selectedVideoSourceAtom, index)
        try {
            await engine.load(resolveStreamAddress(url))
            await engine.setPaused(paused)
        } catch (error) {
            if (film.signal.aborted) return
            log.error("Failed to switch video source:", error)
            film.settle()
            store.set(selectedVideoSourceAtom, before)
        }
        film.isRunning = true
    }

    /** Without a duration it stays for the usual time. */
    showMessage(message: string, duration?: number): void {
        this.store.set(showOverlayFeedbackAtom, { message, duration })
    }

    setMiniPlayer(miniPlayer: boolean): void {
        if (this.store.get(mpvCoreStateAtom).miniPlayer !== miniPlayer) this.updateState({ miniPlayer })
    }

    /** Where the film goes next counts as where it is: the next step starts there. */
    seekTo(seconds: number): void {
        const target = Math.max(seconds, 0)
        if (this.film) this.film.position = target
        this.store.set(mpvCorePositionAtom, target)
        this.tell((engine) => {
            this.seeks++
            return engine.seek(target).finally(() => this.seeks--)
        })
    }

    setVolume(volume: number): void {
        this.store.set(mpvCoreVolumeAtom, volume)
        this.tell((engine) => engine.setVolume(volume * 100))
        if (volume > 0 && this.store.get(mpvCoreMutedAtom)) this.setMuted(false)
    }

    setMuted(isMuted: boolean): void {
        this.store.set(mpvCoreMutedAtom, isMuted)
        this.tell((engine) => engine.setMute(isMuted))
    }

    changeSpeed(rate: number): void {
        this.store.set(mpvCorePlaybackRateAtom, rate)
        this.tell((engine) => engine.setSpeed(rate))
        this.showMessage(`Speed: ${rate.toFixed(2)}x`)
    }

    async leavePip(): Promise<void> {
        if (!this.store.get(mpvCorePipAtom)) return
        await this.store
            .get(nativeEngineAtom)
            ?.exitPip()
            .catch((error: unknown) => log.error("Failed to close PiP:", error))
    }

    /** Asks something of the engine whose failure changes nothing. Without an engine there is nothing to ask. */
    tell(ask: (engine: MpvVortaPlayer) => Promise<unknown>): void {
        const engine = this.store.get(nativeEngineAtom)
        if (engine) ask(engine).catch((error: unknown) => log.warn("The engine refused", error))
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

    /** The engine has opened the film's file: makes everything as the user wants it, and shows the controls. */
    async settle(engine: MpvVortaPlayer): Promise<void> {
        const { film, store } = this
        if (!film) return
        const read = (name: string) => engine.getProperty(name).catch(() => null)
        const [duration, position, tracks, chapters] = await Promise.all([
            read("duration"),
            read("time-pos"),
            engine.getTracks().catch(() => []),
            read("chapter-list"),
        ])
        if (film.signal.aborted) return
        store.set(mpvCoreDurationAtom, toSeconds(duration))
        store.set(mpvCorePositionAtom, toSeconds(position))
        store.set(mpvCoreTracksAtom, tracks)
        store.set(engineChaptersAtom, normalizeChapterList(chapters))

        film.hasChosenTracks = false
        await choosePreferredTracks(engine, film, store)
        const { currentTime } = film.start
        await Promise.allSettled([currentTime ? engine.seek(currentTime) : undefined, this.applySettings(engine)])
        if (film.signal.aborted) return
        film.settle()
        this.updateState({ loadingState: null })
        this.sendEvent("loaded-metadata", {
            ...this.getStatus(),
            currentTime: currentTime ?? toSeconds(position),
            duration: toSeconds(duration),
        })
    }

    private async load(info: MpvCorePlaybackInfo): Promise<void> {
        this.leaveFilm()
        const film = new Film(info)
        this.film = film
        this.store.set(mpvCoreBufferingAtom, true)
        this.store.set(selectedVideoSourceAtom, info.selectedVideoSource ?? null)
        for (let retries = 0; ; retries++) {
            try {
                await this.start(film)
                return
            } catch (error) {
                if (film.signal.aborted) return
                const text = getErrorText(error)
                if (retries === MOST_RETRIES || !PASSING_FAILURES.some((failure) => text.includes(failure))) {
                    log.error("Fatal startup error, loading aborted:", text)
                    film.isRunning = false
                    void this.stopEngine()
                    this.showError(text)
                    this.sendEvent("player-error", { error: text })
                    return
                }
                log.warn("Startup error encountered, attempting retry:", text, retries + 1)
                this.dropEngine()
            }
        }
    }

    private async start(film: Film): Promise<void> {
        const { info, signal } = film
        const engine = await this.getEngine()
        signal.throwIfAborted()
        await engine.awaitPresentationReady()
        signal.throwIfAborted()
        await engine.stop().catch(() => {})
        signal.throwIfAborted()
        film.isRunning = true
        const address = resolveStreamAddress(info.playbackUri ?? "")
        log.info("Loading new video source: Playback ID =", info.id, blankSecrets(address))
        await engine.load(address)
        signal.throwIfAborted()
        const { id, clientId } = this.getStatus()
        this.sendEvent("playback-loaded", { id, clientId })
        await this.applySettings(engine)
        signal.throwIfAborted()
        // It plays by itself, and by now the user may have paused it.
        if (!this.store.get(mpvCoreAutoPlayAtom) || info.initialState?.paused) await engine.pause()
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
            // Whoever waits for it hears of that.
            () => {},
        )
        return created
    }

    private async createEngine(): Promise<MpvVortaPlayer> {
        const playerId = `tovarin-mpv-core-active-${this.generation}`
        const mpv = await prepareEngine(this.store.get(mpvCoreSettingsAtom))
        return new MpvVortaPlayer({ playerId, mpv, needsPresenter: true })
    }

    /** The next film gets a new one. */
    private dropEngine(): void {
        const { engine } = this
        this.engine = undefined
        this.generation++
        this.store.set(nativeEngineAtom, null)
        engine?.then((dropped) => dropped.destroy()).catch(() => {})
    }

    private async stopEngine(): Promise<void> {
        await this.store
            .get(nativeEngineAtom)
            ?.stop()
            .catch(() => {})
    }

    /** Nothing of a film outlives it. */
    private leaveFilm(): void {
        const { film, store } = this
        film?.leave()
        this.film = null
        if (film) store.set(mpvCoreSkipDataAtom, null)
        store.set(inSightOpenAtom, false)
        store.set(inSightDataAtom, null)
        store.set(mpvCoreBufferingAtom, false)
        store.set(mpvCorePositionAtom, 0)
        store.set(mpvCoreDurationAtom, 0)
        store.set(mpvCoreBufferedEndAtom, 0)
        store.set(mpvCoreTracksAtom, [])
        store.set(engineChaptersAtom, [])
        store.set(videoCoreSkipTargetAtom, null)
        store.set(engineDiagnosticsAtom, {})
        store.set(mpvCoreFrameDropsAtom, {})
        store.set(mpvCoreCacheStateAtom, null)
    }

    private prepare(): void {
        this.cancelClosing()
        // One that has failed may be gone.
        if (this.store.get(mpvCoreStateAtom).playbackError !== null) this.dropEngine()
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

function toSeconds(value: unknown): number {
    return typeof value === "number" && Number.isFinite(value) ? value : 0
}

export const NativePlaybackContext = createContext<NativePlayback | null>(null)

/** For the parts of the native player's screen. */
export function useNativePlayback(): NativePlayback {
    const playback = useContext(NativePlaybackContext)
    if (!playback) throw new Error("The native player's parts stand inside its screen")
    return playback
}
