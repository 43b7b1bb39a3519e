import { useAtomValue } from "jotai"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useKeyActions } from "./use-key-actions"
import { usePlayerKeys } from "./use-player-keys"
import type { KnownChapters } from "./use-seek-keys"

interface VideoCoreKeybindingControllerProps extends KnownChapters {
    active: boolean
}

/** Enables VideoCore's keyboard shortcuts once the video element exists. */
export function VideoCoreKeybindingController({ active, ...chapters }: VideoCoreKeybindingControllerProps) {
    const hasVideo = useAtomValue(videoCoreVideoElementAtom) !== null
    usePlayerKeys({ isActive: active && hasVideo, perform: useKeyActions(chapters) })
    return null
}
