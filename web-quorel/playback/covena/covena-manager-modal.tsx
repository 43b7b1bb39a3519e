import { dialogSlot } from "@/ui/layout/place"
import { covenaModalOpenAtom } from "./covena-state"
import { useCovenaListener } from "./use-covena-listener"

const CovenaModal = dialogSlot<{ requestStatus: () => void }>(covenaModalOpenAtom, () =>
    import("./modal/covena-modal").then((module) => module.CovenaModal),
)

/** Keeps the Covena status up to date from the start. The dialog's code loads when it's first opened. */
export function CovenaManagerModal() {
    const requestStatus = useCovenaListener()
    return <CovenaModal requestStatus={requestStatus} />
}
