import { useEffect } from "react"
import { useTovCommand } from "@/core/state/tov-command"
import { useTovCommandMediaSelection } from "@/core/state/tov-command-media-selection"

/** The palette empties its input as it opens. */
const INPUT_DELAY = 200

/** Lets the user pick an anime in the command palette's search, which starts with a title. */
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
