import { useAtomValue } from "jotai"
import { ArrowLeft } from "lucide-react"
import type { ReactNode } from "react"
import { CommandGroup } from "@/ui/overlays/command-menu"
import { TovCommandRow } from "../tov-command-row"
import { magnetFlowLinkAtom } from "./magnet-flow-state"

interface MagnetStepProps {
    heading: string
    onBack: () => void
    children: ReactNode
}

/** A step of the magnet flow, with a "Back" item that stays visible while the options scroll. */
export function MagnetStep({ heading, onBack, children }: MagnetStepProps) {
    const link = useAtomValue(magnetFlowLinkAtom)
    return (
        <CommandGroup heading={heading} className="overflow-visible **:[[cmdk-item]]:scroll-mb-12">
            <p className="mx-2 mb-2 line-clamp-2 break-all text-muted text-xs">Magnet link: {link}</p>
            {children}
            <div className="sticky bottom-0 -mx-2 border-t bg-(image:--sheen) bg-paper-lighter px-2">
                <TovCommandRow id="magnet-back" data-only-by-hand icon={<ArrowLeft />} onSelect={onBack}>
                    Back
                </TovCommandRow>
            </div>
        </CommandGroup>
    )
}

export function MagnetNotice({ children }: { children: ReactNode }) {
    return <p className="px-2 py-1.5 text-muted-highlight text-sm">{children}</p>
}
