import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { getServerBaseUrl } from "../api/server-address"
import { serverAuthTokenAtom } from "../state/server-auth-token"

const INTERVAL = 2000
/** A server that hangs still accepts connections, and never answers on them. */
const PATIENCE = 3000

type Reachability = "unknown" | "reachable" | "unreachable"

/** Asks the server over HTTP every two seconds whether it is there, for as long as `isNeeded`. */
export function useServerProbe(isNeeded: boolean) {
    const token = useAtomValue(serverAuthTokenAtom)
    const [reachability, setReachability] = useState<Reachability>("unknown")
    const [hasPassword, setHasPassword] = useState(false)

    useEffect(() => {
        if (!isNeeded) {
            setReachability("reachable")
            return
        }
        async function probe(): Promise<void> {
            try {
                const response = await fetch(`${getServerBaseUrl()}/api/v1/status`, {
                    headers: token ? { "X-Tovarin-Token": token } : undefined,
                    cache: "no-store",
                    signal: AbortSignal.timeout(PATIENCE),
                })
                if (!response.ok) throw new Error(`The server answers with ${response.status}`)
                const { data } = await response.json()
                setHasPassword(data?.serverHasPassword === true)
                setReachability("reachable")
            } catch {
                setReachability("unreachable")
            }
        }
        void probe()
        const interval = setInterval(probe, INTERVAL)
        return () => clearInterval(interval)
    }, [isNeeded, token])

    return { isUnreachable: reachability === "unreachable", isLocked: hasPassword && !token }
}
