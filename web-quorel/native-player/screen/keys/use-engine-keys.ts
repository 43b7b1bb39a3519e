import { useSetAtom } from "jotai"
import { mpvCoreDurationAtom, mpvCorePositionAtom } from "@/core/state/mpv-core"
import {
    mpvCoreMutedAtom,
    mpvCorePlaybackRateAtom,
    mpvCoreShowStatsAtom,
    mpvCoreVolumeAtom,
    mpvCoreVolumeBoostAtom,
} from "@/core/state/mpv-core-settings"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { useVideoCorePlaylist } from "@/playback/navigation/use-video-core-playlist"
import { runMiniPlayerViewTransition } from "@/player/interface/drawer/mini-player-view-transition"
import { useInSight } from "@/player/interface/in-sight/use-in-sight"
import { usePlayerKeys } from "@/player/interface/keys/use-player-keys"
import { type ChapterStep, findNextChapter, findPreviousChapter } from "@/player/logic/chapter-steps"
import { stepSpeedByKey } from "@/player/logic/playback-speed"
import { FRAME_STEP, type PlayerKeyAction, type PlayerKeyCommand } from "@/player/logic/player-keys"
import { formatVolumeBoostLabel, stepVolumeBoost } from "@/player/logic/volume-boost"
import { videoCoreActionAtom } from "@/player/state/player-actions"
import { fullscreenManagerAtom } from "@/player/state/player-managers"
import { togglePip } from "../../playback/picture-in-picture"
import { skippableChaptersAtom, videoCuesAtom } from "../../playback/playback-values"
import { useNativePlayback } from "../use-native-playback"
import { cycleTrack } from "./cycle-track"
import { useEngineScreenshot } from "./use-engine-screenshot"

export function useEngineKeys(): void {
    const playback = useNativePlayback()
    const { store } = playback
    const act = useSetAtom(videoCoreActionAtom)
    const { hasNextEpisode, hasPreviousEpisode, playEpisode } = useVideoCorePlaylist()
    const { toggleOpen: toggleInSight } = useInSight()
    const takeScreenshot = useEngineScreenshot()

    const seekBy = (time: number) => act({ type: "seek", payload: { time, flashTime: true } })
    const seekTo = (time: number, message?: string) => {
        act({ type: "seekTo", payload: { time, flashTime: true } })
        if (message) playback.showMessage(message)
    }
    const seekForward = (seconds: number) => {
        const position = store.get(mpvCorePositionAtom)
        const chapter = store.get(skippableChaptersAtom).find(({ start, end }) => start <= position && position < end)
        if (chapter) seekTo(chapter.end, "Skipped chapter")
        else seekBy(seconds)
    }
    const goToChapter = (find: typeof findNextChapter) => {
        const chapter: ChapterStep | undefined = find(store.get(videoCuesAtom), store.get(mpvCorePositionAtom))
        if (chapter) seekTo(chapter.time, chapter.message)
    }
    const changeVolume = (points: number) =>
        playback.setVolume(Math.min(Math.max(store.get(mpvCoreVolumeAtom) + points / 100, 0), 1), points > 0)
    const changeSpeed = (difference: number) =>
        playback.changeSpeed(stepSpeedByKey(store.get(mpvCorePlaybackRateAtom), difference))
    const toggleFullscreen = () => {
        const toggle = () => void store.get(fullscreenManagerAtom)?.toggleFullscreen()
        if (!store.get(videoCoreMiniPlayerAtom)) {
            toggle()
            return
        }
        runMiniPlayerViewTransition(() => store.set(videoCoreMiniPlayerAtom, false))
        // Enter full screen only after the mini-player's view transition has been started.
        setTimeout(toggle)
    }
    const boostVolume = (direction: 1 | -1) => {
        if (store.get(videoCoreMiniPlayerAtom)) return
        const boost = stepVolumeBoost(store.get(mpvCoreVolumeBoostAtom), direction)
        store.set(mpvCoreVolumeBoostAtom, boost)
        playback.showMessage(`Volume Boost: ${formatVolumeBoostLabel(boost)}`)
    }

    const actions: Record<PlayerKeyAction, (value: number) => void> = {
        seekForward,
        seekBackward: (seconds) => seekBy(-seconds),
        seekForwardFine: seekBy,
        seekBackwardFine: (seconds) => seekBy(-seconds),
        nextChapter: () => goToChapter(findNextChapter),
        previousChapter: () => goToChapter(findPreviousChapter),
        volumeUp: changeVolume,
        volumeDown: (points) => changeVolume(-points),
        mute: () => playback.setMuted(!store.get(mpvCoreMutedAtom)),
        cycleSubtitles: () => cycleTrack(playback, "subtitle"),
        cycleAudio: () => cycleTrack(playback, "audio"),
        nextEpisode: () => playEpisode("next"),
        previousEpisode: () => playEpisode("previous"),
        fullscreen: toggleFullscreen,
        pictureInPicture: () => void togglePip(playback),
        takeScreenshot: () => void takeScreenshot(),
        openInSight: () => toggleInSight(),
        statsForNerds: () => store.set(mpvCoreShowStatsAtom, (isShown) => !isShown),
        increaseSpeed: changeSpeed,
        decreaseSpeed: (difference) => changeSpeed(-difference),
    }

    const perform = (command: PlayerKeyCommand) => {
        const duration = store.get(mpvCoreDurationAtom)
        switch (command.type) {
            case "togglePlay":
                return act({ type: "togglePlay", flashIcon: true })
            case "seekToStart":
                return seekTo(0, "Beginning")
            case "seekToEnd":
                return seekTo(duration, "End")
            case "seekToFraction":
                return seekTo(duration * command.share)
            case "stepFrame":
                seekBy(command.direction * FRAME_STEP)
                return playback.showMessage(command.direction > 0 ? "Next Frame" : "Previous Frame")
            case "boostVolume":
                return boostVolume(command.direction)
            case "exitFullscreen":
                return void store.get(fullscreenManagerAtom)?.exitFullscreen()
            case "action":
                return actions[command.action](command.value)
        }
    }
    usePlayerKeys({
        isActive: true,
        perform,
        isPossible: (action) =>
            (action !== "nextEpisode" || hasNextEpisode) && (action !== "previousEpisode" || hasPreviousEpisode),
    })
}
