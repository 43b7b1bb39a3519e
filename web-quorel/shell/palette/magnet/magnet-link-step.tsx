import { useSetAtom } from "jotai"
import { isMagnetLink } from "@/core/browser/web-address"
import { TovCommandHelpLine } from "@/entry/palette/tov-command-help-line"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { TovCommandRow } from "../tov-command-row"
import { goToMagnetStepAtom } from "./magnet-flow-state"
import { MagnetNotice } from "./magnet-step"

export function MagnetLinkStep({ text }: { text: string }) {
    const move = useSetAtom(goToMagnetStepAtom)
    if (!text) {
        return (
            <TovCommandHelpLine
                command="/magnet [magnet link]"
                description="Paste a magnet link to start streaming or downloading."
                show
            />
        )
    }
    return (
        <CommandGroup heading="Paste a magnet link">
            {isMagnetLink(text) ? (
                <TovCommandRow id="magnet-continue" hint="Enter" onSelect={() => move({ link: text })}>
                    Continue
                </TovCommandRow>
            ) : (
                <MagnetNotice>Paste a valid magnet link to continue.</MagnetNotice>
            )}
            <TovCommandRow id="magnet-cancel" onSelect={() => move({})}>
                Cancel
            </TovCommandRow>
        </CommandGroup>
    )
}
