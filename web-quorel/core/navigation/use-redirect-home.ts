import { useEffect, useState } from "react"
import { usePathname, useRouter } from "./router"

/**
 * Redirects from a page that has nothing to show. Replaces the history entry, so that Back doesn't return to this page.
 * Does nothing once another page is opening, because the URL then belongs to that page.
 */
export function useRedirectHome(isNeeded: boolean, home = "/"): void {
    const { replace } = useRouter()
    const pathname = usePathname()
    const [ownPathname] = useState(pathname)
    const isOwnAddress = pathname === ownPathname
    useEffect(() => {
        if (isNeeded && isOwnAddress) replace(home)
    }, [isNeeded, isOwnAddress, replace, home])
}
