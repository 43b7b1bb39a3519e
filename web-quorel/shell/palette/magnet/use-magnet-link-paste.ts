import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { isMagnetLink } from "@/core/browser/web-address"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useShownAnimeId } from "../use-shown-anime-id"
import { chooseInMagnetFlowAtom, openMagnetFlowAtom } from "./magnet-flow-state"

/** Opens the palette when a magnet link is pasted outside a field. The palette then asks what to do with the link. */
export function useMagnetLinkPaste(): void {
    const isPaletteOpen = useAtomValue(tovCommandOpenAtom)
    const choose = useSetAtom(chooseInMagnetFlowAtom)
    const openFlow = useSetAtom(openMagnetFlowAtom)
    const shownAnimeId = useShownAnimeId()

    const handlePaste = useLatestCallback((event: ClipboardEvent) => {
        const link = event.clipboardData?.getData("text/plain").trim() ?? ""
        if (isEditableTarget(event.target) || !isMagnetLink(link)) return
        event.preventDefault()
        openFlow({ link, mediaId: shownAnimeId })
    })

    useEffect(() => {
        document.addEventListener("paste", handlePaste)
        return () => document.removeEventListener("paste", handlePaste)
    }, [handlePaste])

    useEffect(() => {
        if (!isPaletteOpen) choose({})
    }, [isPaletteOpen, choose])
}
