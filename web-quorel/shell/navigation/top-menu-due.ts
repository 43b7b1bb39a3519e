import { atom } from "jotai"
import { customCSSAtom } from "@/core/state/custom-css"
import { pluginTrayDueAtom } from "@/extensions/plugins/tray/plugin-tray-due"

/** Only the user's own styles, or a plugin's, ever show the top menus: without them the page loads all else before. */
export const topMenuDueAtom = atom((get) => !!get(customCSSAtom).customCSS || get(pluginTrayDueAtom))
