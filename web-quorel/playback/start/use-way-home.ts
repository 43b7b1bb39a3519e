import { useEffect } from "react"
import { usePathname, useRouter } from "@/core/navigation/router"

/** For a page that has nothing to play. While another one fades in, the address is no longer its own. */
export function useWayHome(ownAddress: string, isNeeded: boolean): void {
    const { replace } = useRouter()
    const isOwnAddress = usePathname().startsWith(ownAddress)
    useEffect(() => {
        if (isNeeded && isOwnAddress) replace("/")
    }, [isNeeded, isOwnAddress, replace])
}
