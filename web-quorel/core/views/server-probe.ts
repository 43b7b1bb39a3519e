import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { getServerBaseUrl } from "../api/server-address"
import { isWindowHidden } from "../browser/window-visibility"
import type { ServerStatus } from "../records/server-status"
import { serverAuthTokenAtom } from "../state/server-auth-token"

const INTERVAL = 2000
/** Time limit for each request in ms. This is long, so that a slow server isn't mistaken for one that hangs. */
const PATIENCE = 15_000

type Reachability = "unknown" | "reachable" | "unreachable"

/** Repeatedly checks over HTTP whether the server responds, as long as `isNeeded` is true. */
export function useServerProbe(isNeeded: boolean) {
    const token = useAtomValue(serverAuthTokenAtom)
    const [reachability, setReachability] = useState<Reachability>("unknown")
    /**
     * Number of consecutive failures while the window is visible. Others don't count, because the server may start
     * slowly in the background.
     */
    const [failures, setFailures] = useState(0)
    const [hasPassword, setHasPassword] = useState(false)

    useEffect(() => {
        if (!isNeeded) {
            setReachability("reachable")
            setFailures(0)
            return
        }
        let isOver = false
        let timer: ReturnType<typeof setTimeout> | undefined
        async function probe(): Promise<void> {
            const isSeen = !isWindowHidden()
            const status = await fetchStatus(token).catch(() => undefined)
            if (isOver) return
            if (status) setHasPassword(status.serverHasPassword === true)
            setReachability(status ? "reachable" : "unreachable")
            if (status) setFailures(0)
            else if (isSeen) setFailures((count) => count + 1)
            timer = setTimeout(probe, INTERVAL)
        }
        void probe()
        return () => {
            isOver = true
            clearTimeout(timer)
        }
    }, [isNeeded, token])

    return { isUnreachable: reachability === "unreachable", failures, isLocked: hasPassword && !token }
}

async function fetchStatus(token: string | undefined): Promise<ServerStatus> {
    const response = await fetch(`${getServerBaseUrl()}/api/v1/status`, {
        headers: token ? { "X-Tovarin-Token": token } : undefined,
        cache: "no-store",
        signal: AbortSignal.timeout(PATIENCE),
    })
    if (!response.ok) throw new Error(`The server responded with status ${response.status}`)
    const { data } = await response.json()
    return data ?? {}
}
