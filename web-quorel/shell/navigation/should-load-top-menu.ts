import { atom } from "jotai"
import { customCSSAtom } from "@/core/state/custom-css"
import { shouldLoadPluginTrayAtom } from "@/extensions/plugins/tray/should-load-plugin-tray"

/**
 * The top menus are visible only with the user's or a plugin's custom CSS. If the user has none and no plugin is
 * running, their code loads after the rest of the page.
 */
export const shouldLoadTopMenuAtom = atom((get) => !!get(customCSSAtom).customCSS || get(shouldLoadPluginTrayAtom))
