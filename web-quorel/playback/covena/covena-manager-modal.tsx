import { dialogSlot } from "@/ui/layout/place"
import { covenaModalOpenAtom } from "./covena-state"
import { useCovenaListener } from "./use-covena-listener"

const CovenaModal = dialogSlot<{ requestStatus: () => void }>(covenaModalOpenAtom, () =>
    import("./modal/covena-modal").then((module) => module.CovenaModal),
)

/**
 * Keeps the Covena status up to date, even while the dialog is closed. The dialog's code loads when the dialog first
 * opens.
 */
export function CovenaManagerModal() {
    const requestStatus = useCovenaListener()
    return <CovenaModal requestStatus={requestStatus} />
}
