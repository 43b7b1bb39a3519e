import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import { isMagnetLink } from "@/core/browser/web-address"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { detectSubtitleFormat, isSubtitleFileName } from "../logic/subtitle-format"
import type { SendVideoCoreEvent } from "./use-event-sender"

/** Subtitles that the user drops or pastes on the film go to the server, which gives them back as a track. */
export function useSubtitleUpload(send: SendVideoCoreEvent, isActive: boolean): void {
    const video = useAtomValue(videoCoreVideoElementAtom)

    useEffect(() => {
        if (!video || !isActive) return
        const allowDrop = (event: Event) => event.preventDefault()
        const take = (event: ClipboardEvent | DragEvent) => {
            const transfer = "clipboardData" in event ? event.clipboardData : (event as DragEvent).dataTransfer
            // The command palette takes that.
            if (isMagnetLink(transfer?.getData("text/plain") ?? "")) return
            event.preventDefault()
            toast.info("Adding subtitle file...")
            if (transfer) void upload(transfer, send)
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

async function upload({ files, items }: DataTransfer, send: SendVideoCoreEvent): Promise<void> {
    if (files.length > 0) {
        for (const file of [...files].filter(({ name }) => isSubtitleFileName(name))) {
            send("subtitle-file-uploaded", { filename: file.name, content: await file.text() })
        }
        return
    }
    ;[...items]
        .find(({ type }) => type === "text/plain")
        ?.getAsString((content) => {
            const format = detectSubtitleFormat(content)
            if (format === "unknown") toast.error("Unknown subtitle type")
            else send("subtitle-file-uploaded", { filename: `PLACEHOLDER.${format}`, content })
        })
}
