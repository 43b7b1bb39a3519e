import { PluginAnchor, PluginButton, PluginLink } from "./action-components"
import { PluginDiv, PluginFlex, PluginParagraph, PluginStack } from "./box-components"
import { PluginCheckbox, PluginInput, PluginRadioGroup, PluginSelect, PluginSwitch } from "./field-components"
import {
    PluginDropdownMenu,
    PluginDropdownMenuItem,
    PluginDropdownMenuLabel,
    PluginDropdownMenuSeparator,
    PluginPopover,
    PluginTooltip,
    PluginTreeModal,
} from "./overlay-components"
import { PluginForm } from "./plugin-form"
import type { PluginComponentRegistry } from "./plugin-registry"
import { PluginStyleSheet } from "./plugin-style-sheet"
import { PluginTabs, PluginTabsContent, PluginTabsList, PluginTabsTrigger } from "./tab-components"
import { PluginAlert, PluginBadge, PluginImage, PluginSpan, PluginText } from "./text-components"

export const PLUGIN_COMPONENT_REGISTRY: PluginComponentRegistry = {
    flex: PluginFlex,
    text: PluginText,
    div: PluginDiv,
    stack: PluginStack,
    input: PluginInput,
    button: PluginButton,
    anchor: PluginAnchor,
    form: PluginForm,
    switch: PluginSwitch,
    "radio-group": PluginRadioGroup,
    checkbox: PluginCheckbox,
    select: PluginSelect,
    css: PluginStyleSheet,
    tooltip: PluginTooltip,
    modal: PluginTreeModal,
    "dropdown-menu": PluginDropdownMenu,
    "dropdown-menu-item": PluginDropdownMenuItem,
    "dropdown-menu-separator": PluginDropdownMenuSeparator,
    "dropdown-menu-label": PluginDropdownMenuLabel,
    popover: PluginPopover,
    a: PluginLink,
    p: PluginParagraph,
    alert: PluginAlert,
    tabs: PluginTabs,
    "tabs-list": PluginTabsList,
    "tabs-trigger": PluginTabsTrigger,
    "tabs-content": PluginTabsContent,
    badge: PluginBadge,
    span: PluginSpan,
    img: PluginImage,
}
