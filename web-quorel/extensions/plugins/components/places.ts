import { immediateSlot } from "@/ui/layout/place"
import type { PluginTreeProps } from "./plugin-tree"

/** Renders a plugin's component tree. The code loads when the first tree is rendered. */
export const PluginTree = immediateSlot<PluginTreeProps>(() =>
    import("./plugin-tree").then((module) => module.PluginTree),
)
