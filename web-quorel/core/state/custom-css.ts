import { useAtom } from "jotai"
import { storedAtom } from "./stored-atom"

export interface CustomCSS {
    /** Applied while the window is at least 1024 pixels wide. */
    customCSS: string
    /** Applied in narrower windows. */
    mobileCustomCSS: string
}

/** This device's own copy of the user's style sheets; the server's theme settings hold the shared one. */
export const customCSSAtom = storedAtom<CustomCSS>("tov-custom-css", { customCSS: "", mobileCustomCSS: "" })

export function useCustomCSS() {
    const [customCSS, setCustomCSS] = useAtom(customCSSAtom)
    return { customCSS, setCustomCSS }
}
