import { useEffect } from "react"
import { type TovCommandItem, useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { useLockAllFiles } from "./use-lock-all-files"

const GROUP = "anime-library-bulk-actions"

/** Adds commands to the command palette that lock and unlock all library files. They appear only on the home screen. */
export function useBulkActionCommands(): void {
    const { inject, remove } = useTovCommandInjectables()
    const { mutate: changeAllFiles } = useLockAllFiles()

    useEffect(() => {
        const makeRow = (action: "lock" | "unlock", value: string): TovCommandItem => ({
            id: `${action}-files`,
            value,
            heading: "Library",
            staysOpen: true,
            onSelect: () => changeAllFiles({ action }),
        })
        inject(GROUP, {
            priority: 1,
            showBasedOnInput: "startsWith",
            shouldShow: ({ ctx }) => ctx.router.pathname === "/",
            items: [makeRow("lock", "Lock all files"), makeRow("unlock", "Unlock all files")],
        })
        return () => remove(GROUP)
    }, [inject, remove, changeAllFiles])
}
