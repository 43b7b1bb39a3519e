/*
 * Listens for drops and pastes on the video element while isActive is true, picks out the
 * subtitles and sends their text to the server. A toast tells the user that they are being added
 * or were refused. Files take precedence over text.
 */
import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import { isMagnetLink } from "@/core/browser/web-address"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { detectSubtitleFormat, isSubtitleFileName } from "../logic/subtitle-format"
import { readSubtitleText } from "../logic/subtitle-text"
import type { SendVideoCoreEvent } from "./use-event-sender"

const ADDING = "Adding subtitle file..."

/** Sends subtitles that the user drops or pastes on the video to the server, which returns them as a track. */
export function useSubtitleUpload(send: SendVideoCoreEvent, isActive: boolean): void {
    const video = useAtomValue(videoCoreVideoElementAtom)

    useEffect(() => {
        if (!video || !isActive) return
        // The browser accepts a drop on the video when the default action of dragenter and
        // dragover is prevented.
        const allowDrop = (event: Event) => event.preventDefault()
        const take = (event: ClipboardEvent | DragEvent) => {
            const transfer = "clipboardData" in event ? event.clipboardData : (event as DragEvent).dataTransfer
            // The command palette handles pasted magnet links.
            if (isMagnetLink(transfer?.getData("text/plain") ?? "")) return
            // Keeps the browser from opening a dropped file in place of the page.
            event.preventDefault()
            if (transfer) upload(transfer, send)
        }
        const listeners = { dragover: allowDrop, dragenter: allowDrop, drop: take, paste: take }
        for (const [type, listener] of Object.entries(listeners)) {
            video.addEventListener(type, listener as EventListener)
        }
        return () => {
            for (const [type, listener] of Object.entries(listeners)) {
                video.removeEventListener(type, listener as EventListener)
            }
        }
    }, [video, isActive, send])
}

function upload({ files, items }: DataTransfer, send: SendVideoCoreEvent): void {
    if (files.length > 0) {
        // Other files are skipped silently if at least one subtitle file is among them: of
        // notes.pdf and Line.SRT, just the latter is sent.
        const subtitles = [...files].filter(({ name }) => isSubtitleFileName(name))
        if (subtitles.length === 0) refuse()
        else void uploadFiles(subtitles, send)
        return
    }
    ;[...items]
        .find(({ type }) => type === "text/plain")
        ?.getAsString((content) => {
            // Pasted text has no file name, so its detected format decides the extension: WebVTT
            // text is sent under a name that ends in .vtt.
            const format = detectSubtitleFormat(content)
            if (format === "unknown") return refuse()
            toast.info(ADDING)
            send("subtitle-file-uploaded", { filename: `PLACEHOLDER.${format}`, content })
        })
}

async function uploadFiles(files: File[], send: SendVideoCoreEvent): Promise<void> {
    toast.info(ADDING)
    // Files are read and sent one after the other, which keeps the order of the list.
    for (const file of files)
        send("subtitle-file-uploaded", { filename: file.name, content: await readSubtitleText(file) })
}

function refuse(): void {
    toast.error("Unknown subtitle type")
}
