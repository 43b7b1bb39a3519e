import { atom } from "jotai"
import { customCSSAtom } from "@/core/state/custom-css"
import { pluginTrayDueAtom } from "@/extensions/plugins/tray/plugin-tray-due"

/**
 * The top menus are visible only with the user's or a plugin's custom CSS. Without any, their code loads after the rest
 * of the page.
 */
export const topMenuDueAtom = atom((get) => !!get(customCSSAtom).customCSS || get(pluginTrayDueAtom))
