/*
 * Adapts the tab controls to the unchecked properties of plugin nodes. Each component converts its
 * properties and renders its child nodes through `PluginComponentRenderer`, so lists, triggers and
 * contents nest as the plugin arranged them.
 */
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { asNodes, asText } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"

export function PluginTabs({ defaultValue, items, className }: PluginProperties) {
    return (
        <Tabs defaultValue={asText(defaultValue)} className={asText(className)}>
            <PluginComponentRenderer data={asNodes(items)} />
        </Tabs>
    )
}

export function PluginTabsList({ items, className }: PluginProperties) {
    return (
        <TabsList className={asText(className)}>
            <PluginComponentRenderer data={asNodes(items)} />
        </TabsList>
    )
}

/**
 * A trigger belongs to the content with the same `value`. Both convert it with `asText`, so a
 * number 1 on one side matches the text "1" on the other.
 */
export function PluginTabsTrigger({ value, item, className }: PluginProperties) {
    return (
        <TabsTrigger value={asText(value) ?? ""} className={asText(className)}>
            <PluginComponentRenderer data={asNodes(item)} />
        </TabsTrigger>
    )
}

export function PluginTabsContent({ value, items, className }: PluginProperties) {
    return (
        <TabsContent value={asText(value) ?? ""} className={asText(className)}>
            <PluginComponentRenderer data={asNodes(items)} />
        </TabsContent>
    )
}
