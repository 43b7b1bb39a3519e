import { useSetAtom, useStore } from "jotai"
import {
    videoCoreMutedAtom,
    videoCoreShowStatsAtom,
    videoCoreVolumeAtom,
    videoCoreVolumeBoostAtom,
} from "@/core/state/video-core-settings"
import {
    videoCoreDurationAtom,
    videoCoreIsMobileAtom,
    videoCoreMiniPlayerAtom,
    videoCoreVideoElementAtom,
} from "@/core/state/video-core-ui"
import { useVideoCorePlaylist } from "@/playback/navigation/use-video-core-playlist"
import { stepSpeedByKey } from "../../logic/playback-speed"
import { FRAME_STEP, type PlayerKeyAction, type PlayerKeyCommand } from "../../logic/player-keys"
import { formatVolumeBoostLabel, stepVolumeBoost } from "../../logic/volume-boost"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { videoCoreActionAtom } from "../../state/player-actions"
import { fullscreenManagerAtom, pipManagerAtom } from "../../state/player-managers"
import { useInSight } from "../in-sight/use-in-sight"
import { useVideoCoreScreenshot } from "../screenshots/use-video-core-screenshot"
import { type KnownChapters, useSeekKeys } from "./use-seek-keys"
import { useTrackKeys } from "./use-track-keys"

const FOCUS_DELAY = 100

/** Returns a function that runs the command of a keyboard shortcut. */
export function useKeyActions(chapters: KnownChapters): (command: PlayerKeyCommand) => void {
    const player = useStore()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)
    const seek = useSeekKeys(chapters)
    const { cycleSubtitles, cycleAudio } = useTrackKeys()
    const { hasNextEpisode, hasPreviousEpisode, playEpisode } = useVideoCorePlaylist()
    const { toggleOpen: toggleInSight } = useInSight()
    const { takeScreenshot } = useVideoCoreScreenshot()
    const getVideo = () => player.get(videoCoreVideoElementAtom)
    const focusVideo = () => setTimeout(() => getVideo()?.focus({ preventScroll: true }), FOCUS_DELAY)

    const changeVolume = (points: number) => {
        const volume = Math.min(Math.max((getVideo()?.volume ?? 1) + points / 100, 0), 1)
        player.set(videoCoreVolumeAtom, volume)
        if (points > 0) player.set(videoCoreMutedAtom, false)
    }
    const changeSpeed = (difference: number) => {
        const video = getVideo()
        if (!video) return
        video.playbackRate = stepSpeedByKey(video.playbackRate, difference)
        showFeedback({ message: `Speed: ${video.playbackRate.toFixed(2)}x` })
    }
    const toggleFullscreen = () => {
        const toggle = () => {
            void player.get(fullscreenManagerAtom)?.toggleFullscreen()
            focusVideo()
        }
        if (!player.get(videoCoreMiniPlayerAtom)) {
            toggle()
            return
        }
        player.set(videoCoreMiniPlayerAtom, false)
        // Wait until the player has its full size.
        requestAnimationFrame(() => requestAnimationFrame(toggle))
    }
    const goToEpisode = (direction: "next" | "previous") => {
        const exists = direction === "next" ? hasNextEpisode : hasPreviousEpisode
        if (exists) playEpisode(direction)
        else showFeedback({ message: `No ${direction} episode` })
    }

    const actions: Record<PlayerKeyAction, (value: number) => void> = {
        seekForward: (seconds) => seek.leap(seconds),
        seekBackward: (seconds) => seek.leap(-seconds),
        seekForwardFine: (seconds) => seek.step(seconds),
        seekBackwardFine: (seconds) => seek.step(-seconds),
        nextChapter: seek.goToNextChapter,
        previousChapter: seek.goToPreviousChapter,
        volumeUp: changeVolume,
        volumeDown: (points) => changeVolume(-points),
        mute: () => player.set(videoCoreMutedAtom, !getVideo()?.muted),
        cycleSubtitles,
        cycleAudio,
        nextEpisode: () => goToEpisode("next"),
        previousEpisode: () => goToEpisode("previous"),
        fullscreen: toggleFullscreen,
        pictureInPicture: () => {
            void player.get(pipManagerAtom)?.enterPip()
            focusVideo()
        },
        takeScreenshot: () => void takeScreenshot(),
        // Narrow windows have no room for the panel.
        openInSight: () => !player.get(videoCoreIsMobileAtom) && toggleInSight(),
        statsForNerds: () => player.set(videoCoreShowStatsAtom, (isShown) => !isShown),
        increaseSpeed: changeSpeed,
        decreaseSpeed: (difference) => changeSpeed(-difference),
    }

    return (command) => {
        const duration = player.get(videoCoreDurationAtom)
        switch (command.type) {
            case "togglePlay":
                return player.set(videoCoreActionAtom, { type: "togglePlay", flashIcon: true })
            case "seekToStart":
                return seek.jump(0, "Beginning")
            case "seekToEnd":
                return seek.jump(duration, "End")
            case "seekToFraction":
                return seek.jump(duration * command.share)
            case "stepFrame":
                seek.step(command.direction * FRAME_STEP)
                return showFeedback({ message: command.direction > 0 ? "Next Frame" : "Previous Frame" })
            case "boostVolume": {
                const boost = stepVolumeBoost(player.get(videoCoreVolumeBoostAtom), command.direction)
                player.set(videoCoreVolumeBoostAtom, boost)
                return showFeedback({ message: `Volume Boost: ${formatVolumeBoostLabel(boost)}` })
            }
            case "exitFullscreen":
                return void player.get(fullscreenManagerAtom)?.exitFullscreen()
            case "action":
                return actions[command.action](command.value)
        }
    }
}
