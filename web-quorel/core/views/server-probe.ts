import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { getServerBaseUrl } from "../api/server-address"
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
    const [hasPassword, setHasPassword] = useState(false)

    useEffect(() => {
        if (!isNeeded) {
            setReachability("reachable")
            return
        }
        let isOver = false
        let timer: ReturnType<typeof setTimeout> | undefined
        async function probe(): Promise<void> {
            const status = await fetchStatus(token).catch(() => undefined)
            if (isOver) return
            if (status) setHasPassword(status.serverHasPassword === true)
            setReachability(status ? "reachable" : "unreachable")
            timer = setTimeout(probe, INTERVAL)
        }
        void probe()
        return () => {
            isOver = true
            clearTimeout(timer)
        }
    }, [isNeeded, token])

    return { isUnreachable: reachability === "unreachable", isLocked: hasPassword && !token }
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
