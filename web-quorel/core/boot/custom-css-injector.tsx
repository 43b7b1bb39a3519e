import { useEffect, useState } from "react"
import { useIsMobile } from "../browser/window-width"
import { useCustomCSS } from "../state/custom-css"

/** The user's own style sheet, which is never part of the first frame. */
export function CustomCSSInjector() {
    const [hasMounted, setHasMounted] = useState(false)
    const { isMobile } = useIsMobile()
    const { customCSS } = useCustomCSS()

    useEffect(() => setHasMounted(true), [])

    const styleSheet = isMobile ? customCSS.mobileCustomCSS : customCSS.customCSS
    return hasMounted && styleSheet ? <style id="tov-custom-css">{styleSheet}</style> : null
}
