import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { getServerBaseUrl } from "../api/server-address"
import { isWindowResting } from "../browser/window-rest"
import type { ServerStatus } from "../records/server-status"
import { serverAuthTokenAtom } from "../state/server-auth-token"

const INTERVAL = 2000
/** A server that hangs still accepts connections, and never answers on them. A slow one does in the end. */
const PATIENCE = 15_000

type Reachability = "unknown" | "reachable" | "unreachable"

/** Asks the server over HTTP again and again whether it is there, for as long as `isNeeded`. */
export function useServerProbe(isNeeded: boolean) {
    const token = useAtomValue(serverAuthTokenAtom)
    const [reachability, setReachability] = useState<Reachability>("unknown")
    /** In a row, and only those in front of the user: behind a hidden window the server may be slow to start. */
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
            const isSeen = !isWindowResting()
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
    if (!response.ok) throw new Error(`The server answers with ${response.status}`)
    const { data } = await response.json()
    return data ?? {}
}
