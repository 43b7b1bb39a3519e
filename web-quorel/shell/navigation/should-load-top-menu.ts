import { atom } from "jotai"
import { customCSSAtom } from "@/core/state/custom-css"
import { shouldLoadPluginTrayAtom } from "@/extensions/plugins/tray/should-load-plugin-tray"

/** Whether to load the top menus. Without custom CSS, they are hidden, so they load later, with the plugin tray. */
export const shouldLoadTopMenuAtom = atom((get) => !!get(customCSSAtom).customCSS || get(shouldLoadPluginTrayAtom))
