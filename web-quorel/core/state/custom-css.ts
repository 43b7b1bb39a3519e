import { useAtom } from "jotai"
import { storedAtom } from "./stored-atom"

export interface CustomCSS {
    /** Applied while the window is at least 1024 pixels wide. */
    customCSS: string
    /** Applied in narrower windows. */
    mobileCustomCSS: string
}

/**
 * This device's copy of the user's style sheets. The copy that all devices share is stored in the server's theme
 * settings.
 */
export const customCSSAtom = storedAtom<CustomCSS>("tov-custom-css", { customCSS: "", mobileCustomCSS: "" })

export function useCustomCSS() {
    const [customCSS, setCustomCSS] = useAtom(customCSSAtom)
    return { customCSS, setCustomCSS }
}
