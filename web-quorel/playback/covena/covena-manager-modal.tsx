import { dialogPlace } from "@/ui/layout/place"
import { covenaModalOpenAtom } from "./covena-state"
import { useCovenaListener } from "./use-covena-listener"

const CovenaModal = dialogPlace<{ requestStatus: () => void }>(covenaModalOpenAtom, () =>
    import("./modal/covena-modal").then((module) => module.CovenaModal),
)

/** Keeps the link to other servers in view from the start; its dialog loads when it is first opened. */
export function CovenaManagerModal() {
    const requestStatus = useCovenaListener()
    return <CovenaModal requestStatus={requestStatus} />
}
