import { promptPlace } from "@/ui/layout/place"
import type { PluginTreeProps } from "./plugin-tree"

/** Renders a plugin's component tree. The code loads when the first tree is rendered. */
export const PluginTree = promptPlace<PluginTreeProps>(() =>
    import("./plugin-tree").then((module) => module.PluginTree),
)
