import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { tovCommandInputAtom, tovCommandOpenAtom, tovCommandShortcutsAtom } from "@/core/state/tov-command"
import { cancelMediaSelectionAtom } from "@/core/state/tov-command-media-selection"
import { dialogSlot } from "@/ui/layout/place"
import { useMagnetLinkPaste } from "./magnet/use-magnet-link-paste"
import { TypingAhead } from "./use-typing-ahead"

const TovCommandDialog = dialogSlot(
    tovCommandOpenAtom,
    () => import("./tov-command-dialog").then((module) => module.TovCommandDialog),
    <TypingAhead />,
)

/** The command palette. Registers its shortcuts, and loads its dialog when it's first opened. */
export function TovCommand() {
    const [isOpen, setOpen] = useAtom(tovCommandOpenAtom)
    const setInput = useSetAtom(tovCommandInputAtom)
    const withdrawMediaRequest = useSetAtom(cancelMediaSelectionAtom)
    const [firstShortcut, secondShortcut] = useAtomValue(tovCommandShortcutsAtom)

    function openWith(input: string): false {
        setInput(input)
        setOpen(true)
        return false
    }

    useKeyBinding("s", () => openWith("/search "))
    useKeyBinding(firstShortcut, () => openWith(""))
    useKeyBinding(secondShortcut, () => openWith(""))
    useMagnetLinkPaste()

    useEffect(() => {
        if (isOpen) return
        setInput("")
        withdrawMediaRequest()
    }, [isOpen, setInput, withdrawMediaRequest])

    return <TovCommandDialog />
}
