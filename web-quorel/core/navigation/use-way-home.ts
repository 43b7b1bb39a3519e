import { useEffect, useState } from "react"
import { usePathname, useRouter } from "./router"

/**
 * For a page that has nothing to show. The address is replaced, so that Back doesn't lead here again. While another page
 * fades in, it is no longer this one's.
 */
export function useWayHome(isNeeded: boolean, home = "/"): void {
    const { replace } = useRouter()
    const pathname = usePathname()
    const [ownPathname] = useState(pathname)
    const isOwnAddress = pathname === ownPathname
    useEffect(() => {
        if (isNeeded && isOwnAddress) replace(home)
    }, [isNeeded, isOwnAddress, replace, home])
}
