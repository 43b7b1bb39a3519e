import { useEffect } from "react"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const GROUP = "scanner-controls"

/** Delay in ms before the scan starts, to give the command palette time to close. */
const DELAY = 500

/** Adds a library scan to the command palette on the home page. */
export function useScanCommand(scan: () => void): void {
    const { inject, remove } = useTovCommandInjectables()
    const startScan = useLatestCallback(scan)

    useEffect(() => {
        inject(GROUP, {
            priority: 1,
            showBasedOnInput: "startsWith",
            shouldShow: ({ ctx }) => ctx.router.pathname === "/",
            items: [
                {
                    id: "refresh",
                    value: "Refresh library",
                    heading: "Library",
                    onSelect: () => setTimeout(startScan, DELAY),
                },
            ],
        })
        return () => remove(GROUP)
    }, [inject, remove, startScan])
}
