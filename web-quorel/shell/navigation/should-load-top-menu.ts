import { atom } from "jotai"
import { customCSSAtom } from "@/core/state/custom-css"
import { shouldLoadPluginTrayAtom } from "@/extensions/plugins/tray/should-load-plugin-tray"

/**
 * Whether to load the code of the top menus, which are only visible with custom CSS. Without custom CSS and plugins,
 * the code loads after a delay.
 */
export const shouldLoadTopMenuAtom = atom((get) => !!get(customCSSAtom).customCSS || get(shouldLoadPluginTrayAtom))
