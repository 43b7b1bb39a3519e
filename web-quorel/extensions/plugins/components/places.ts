import { promptPlace } from "@/ui/layout/place"
import type { PluginTreeProps } from "./plugin-tree"

/** What a plugin describes, wherever it is shown. The components load with the first tree. */
export const PluginTree = promptPlace<PluginTreeProps>(() =>
    import("./plugin-tree").then((module) => module.PluginTree),
)
