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

/**
 * A choice for the magnet link. The way back comes last, so that Enter takes the first choice, but is always in view.
 */
export function MagnetStep({ heading, onBack, children }: MagnetStepProps) {
    const link = useAtomValue(magnetFlowLinkAtom)
    return (
        <CommandGroup heading={heading} className="overflow-visible **:[[cmdk-item]]:scroll-mb-12">
            <p className="mx-2 mb-2 line-clamp-2 break-all text-muted text-xs">Magnet link: {link}</p>
            {children}
            <div className="sticky bottom-0 -mx-2 border-t bg-(image:--sheen) bg-paper-lighter px-2">
                <TovCommandRow id="magnet-back" icon={<ArrowLeft />} onSelect={onBack}>
                    Back
                </TovCommandRow>
            </div>
        </CommandGroup>
    )
}

export function MagnetNotice({ children }: { children: ReactNode }) {
    return <p className="px-2 py-1.5 text-muted-highlight text-sm">{children}</p>
}
