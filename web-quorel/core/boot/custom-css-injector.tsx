import { useEffect, useState } from "react"
import { useIsMobile } from "../browser/window-width"
import { useCustomCSS } from "../state/custom-css"

/** Adds the user's custom CSS to the page after the first render. Narrow windows have their own style sheet. */
export function CustomCSSInjector() {
    const [hasMounted, setHasMounted] = useState(false)
    const { isMobile } = useIsMobile()
    const { customCSS } = useCustomCSS()

    useEffect(() => setHasMounted(true), [])

    const styleSheet = isMobile ? customCSS.mobileCustomCSS : customCSS.customCSS
    return hasMounted && styleSheet ? <style id="tov-custom-css">{styleSheet}</style> : null
}
