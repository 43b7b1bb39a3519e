import { useEffect } from "react"
import { useTovCommand } from "@/core/state/tov-command"
import { useTovCommandMediaSelection } from "@/core/state/tov-command-media-selection"

/** Delay in ms between opening the palette and entering the title. */
const INPUT_DELAY = 200

/** Returns a function that opens the command palette and searches for a title, so that the user can select an anime. */
export function useAnimePicker(onPick: (mediaId: number) => void): (title: string) => void {
    const { searchAndSelectMedia, selectedAnime, onAcknowledgeSelection } = useTovCommandMediaSelection()
    const { setTovCommandOpen, setTovCommandInput } = useTovCommand()

    useEffect(() => {
        if (!selectedAnime) return
        if (selectedAnime.id) onPick(selectedAnime.id)
        onAcknowledgeSelection()
        setTovCommandOpen(false)
    }, [selectedAnime, onPick, onAcknowledgeSelection, setTovCommandOpen])

    return (title) => {
        searchAndSelectMedia("anime")
        setTovCommandOpen(true)
        setTimeout(() => setTovCommandInput(`/search ${title}`), INPUT_DELAY)
    }
}
