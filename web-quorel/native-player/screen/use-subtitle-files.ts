import type { ClipboardEvent, DragEvent } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { toast } from "@/core/browser/toast"
import { mpvCoreTracksAtom } from "@/core/state/mpv-core"
import { isSubtitleFileName } from "@/player/logic/subtitle-format"
import { readSubtitleText } from "@/player/logic/subtitle-text"
import type { NativePlayback } from "../playback/native-playback"
import { useNativePlayback } from "./use-native-playback"

/** Returns event handlers that load and show subtitles when the user drops or pastes them on the video. */
export function useSubtitleFiles() {
    const playback = useNativePlayback()
    const allowDrop = (event: DragEvent) => event.preventDefault()
    return {
        onDragEnter: allowDrop,
        onDragOver: allowDrop,
        onDrop: (event: DragEvent) => {
            event.preventDefault()
            const [file] = event.dataTransfer.files
            if (file) void loadSubtitleFile(playback, file)
        },
        onPaste: ({ target, clipboardData }: ClipboardEvent) => {
            // Paste events from text fields in the player's menus, such as the watch party's chat, also arrive here.
            if (isEditableTarget(target)) return
            const file = clipboardData.files[0] ?? readPastedSubtitles(clipboardData.getData("text/plain"))
            if (file) void loadSubtitleFile(playback, file)
        },
    }
}

function readPastedSubtitles(text: string): File | undefined {
    const isWebVtt = text.startsWith("WEBVTT")
    if (!isWebVtt && !text.includes("-->")) return undefined
    return new File([text], `pasted-subtitle.${isWebVtt ? "vtt" : "srt"}`, { type: "text/plain" })
}

async function loadSubtitleFile(playback: NativePlayback, file: File): Promise<void> {
    if (!isSubtitleFileName(file.name)) {
        toast.error("Unsupported subtitle format")
        return
    }
    const text = await readSubtitleText(file)
    playback.sendToEngine(async (engine) => {
        const path = await window.desktopBridge?.mpvCore.createTempSubtitle(file.name, text)
        if (!path) return
        await engine.runCommand("sub-add", path, "select", file.name)
        playback.store.set(mpvCoreTracksAtom, await engine.getTracks().catch(() => []))
        playback.showMessage(`Loaded subtitle ${file.name}`)
    })
}
